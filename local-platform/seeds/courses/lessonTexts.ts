import type { Said } from '../talk'

/** What a lesson consists of; its cover, name and price stand in front. */
interface Extras {
  file?: string
  hasPreview?: true
  /** The key points. */
  focus?: string
  freeWork?: string
  tollWork?: string
  /** A text with several lines, or markup. */
  text?: string
}
export type LessonSeed = [cover: string, name: string, price: number, extras?: Extras]

interface Shelf {
  owner: string
  lessons?: LessonSeed[]
  directories?: Record<string, { price: number; lessons?: LessonSeed[]; chapters?: Record<string, LessonSeed[]> }>
}

const design = 'film-design.mp4'
const cutting = 'film-cutting.mp4'
const moulding = 'film-moulding.mp4'
const sound = 'talk.m4a'
const pictures = '/file/durazad/zrClassCourse/coverImage'

const partingText = `<h3>这节课讲什么</h3><p>同一个产品，分型面定在哪里，决定了模具好不好做、飞边好不好清。十二个真实案例，从充电盒到汽车格栅，一例一分钟。</p>
<p><img src="${pictures}/lesson-opened.svg"></p>
<h3>学完能做到</h3><ul><li>看图三分钟内说出开模方向</li><li>把分型面落在棱边上</li><li>判断哪里要做行位</li></ul>
<h3>适合谁</h3><p>做过半年以上模具设计，或者在钳工岗位想转设计的师傅。</p>`
const coolingText = `<h3>水路跟着胶位走</h3><p>直孔水路到不了的地方，靠打印。讲清楚三件事：离胶位多远、管径多大、转弯怎么留。</p>
<p><img src="${pictures}/lesson-cores.svg"></p><p>左边是直孔，右边是随形。同一个型芯，冷却时间从 19 秒降到 12 秒。</p>`

/** Who teaches what. */
export const shelves: Shelf[] = [
  {
    owner: '1302',
    directories: {
      注塑模结构设计: {
        price: 199,
        chapters: {
          '第一章 看懂产品图': [
            ['sheet', '模具图纸公差标注', 0, { file: 'notes-design.pdf' }],
            ['draw', '外壳建模 从零开始', 0, { file: design }],
          ],
          '第二章 分型与排位': [
            [
              'parting',
              '分型面怎么定 十二例',
              39,
              {
                file: design,
                hasPreview: true,
                focus: 'notes-design.pdf',
                text: partingText,
                freeWork: '分型练习.docx',
                tollWork: '十二例图纸.pdf',
              },
            ],
            [
              'block',
              '碰穿与插穿的角度',
              39,
              {
                file: design,
                hasPreview: true,
                focus: sound,
                text: '插穿面小于3°，开模三千次就拉伤。\n角度留够，钳工少配半天。',
              },
            ],
            ['cavities', '一模几腔怎么排', 29, { file: cutting }],
          ],
          '第三章 浇注系统': [['tree', '流道平衡与浇口位置', 39, { file: moulding, focus: 'film-moulding.mp4' }]],
          '第四章 侧抽芯': [
            ['slide', '行位与斜导柱', 39, { file: design, hasPreview: true, tollWork: '行位计算.docx' }],
          ],
          '第五章 冷却与顶出': [
            ['cores', '冷却水路怎么布', 39, { file: moulding }],
            ['eject', '顶出平衡 六个要点', 29, { file: 'notes-design.pdf' }],
          ],
        },
      },
    },
    lessons: [['flow', '看懂模流分析报告', 0, { file: 'notes-moulding.pdf', focus: moulding }]],
  },
  {
    owner: '1325',
    directories: {
      CNC编程进阶: {
        price: 128,
        lessons: [
          ['mill', '加工中心对刀与分中', 0, { file: cutting, freeWork: '对刀记录.docx' }],
          [
            'toolpath',
            '型腔刀路怎么排',
            68,
            {
              file: cutting,
              hasPreview: true,
              text: '粗加工留0.3，中光留0.1，精光步距0.1。\n夜班可接急件，不懂的直接发图给我。',
            },
          ],
          ['contour', '等高与环绕 选哪个', 45, { file: cutting }],
          ['cutters', '刀具怎么选 先大后小', 29, { file: sound }],
        ],
      },
    },
    lessons: [['insert', '刀粒崩刃的五个原因', 19.9, { file: cutting, hasPreview: true }]],
  },
  {
    owner: '1317',
    directories: {
      五金模设计: {
        price: 79,
        chapters: {
          '第一章 冲压基础': [['strip', '级进模排样 从料带开始', 49, { file: design, focus: 'notes-design.pdf' }]],
          '第二章 弹性元件': [
            ['gas', '氮气弹簧选型', 25, { file: 'handout.docx' }],
            [
              'spring',
              '弹簧压缩量怎么算',
              19.9,
              { file: cutting, text: '压缩量<0.38倍自由长度，寿命才过得了百万次。' },
            ],
          ],
        },
      },
    },
  },
  {
    owner: '1313',
    lessons: [
      ['cooling', '随形水路 从布置到打印', 29.9, { file: moulding, hasPreview: true, focus: sound, text: coolingText }],
    ],
  },
  {
    owner: '1315',
    directories: {
      注塑调机实战: {
        price: 59,
        lessons: [
          [
            'press',
            '调机参数 五段射速怎么给',
            59,
            { file: moulding, hasPreview: true, focus: 'notes-moulding.pdf', freeWork: '现场记录表.docx' },
          ],
          ['fault', '注塑缺陷 一次讲清', 0, { file: moulding, focus: 'notes-moulding.pdf' }],
        ],
      },
    },
  },
  {
    owner: '1319',
    lessons: [
      [
        'heat',
        '模具钢热处理为什么会变形',
        19.9,
        { file: sound, text: '开车、等炉子的时候听。\n三十年淬火经验，一次讲完。' },
      ],
      ['pillar', '导柱拉伤 是热处理的问题吗', 9.9, { file: sound }],
    ],
  },
  {
    owner: '1204',
    lessons: [
      [
        'polish',
        '镜面抛光 油石到钻石膏',
        25,
        { file: 'film-cutting.MP4', hasPreview: true, tollWork: '粒度对照表.pdf' },
      ],
    ],
  },
  {
    owner: '1208',
    lessons: [
      ['spark', '电极拆分与放电间隙', 45, { file: cutting, hasPreview: true, focus: 'notes-design.pdf' }],
      ['plate', '慢走丝 穿丝与装夹', 35, { file: cutting }],
    ],
  },
  {
    owner: '1101',
    lessons: [
      ['spray', '脱模剂 该用和不该用', 15, { file: moulding }],
      ['stock', '顶针到货 先测这三处', 9.9, { file: 'notes-moulding.pdf' }],
    ],
  },
  {
    owner: '1001',
    lessons: [
      ['base', '模具结构入门', 0, { file: design, freeWork: '结构填空.docx' }],
      ['nozzle', '热流道选型', 49, { file: moulding, hasPreview: true }],
      [
        'electrode',
        '电极设计',
        99.5,
        { file: cutting, hasPreview: true, focus: 'notes-design.pdf', tollWork: '电极图册.pdf' },
      ],
      ['opened', '试模问题分析', 0, { file: 'notes-moulding.pdf' }],
    ],
  },
  {
    owner: '2001',
    directories: {
      '钳工手艺，从配模到试模': {
        price: 66,
        lessons: [
          ['shaft', '导柱导套 配合间隙怎么定', 26, { file: cutting, hasPreview: true }],
          ['pins', '顶针孔配合 留多少间隙', 18, { file: cutting }],
          ['sleeve', '推管安装 别伤了刃口', 0, { file: design }],
        ],
      },
    },
    lessons: [['gear', '齿轮模怎么保证同心', 49, { file: moulding, focus: sound }]],
  },
  {
    owner: '2306',
    directories: {
      精密测量: {
        price: 45,
        lessons: [
          ['measure', '三坐标测量 建坐标系', 35, { file: cutting, hasPreview: true }],
          ['gauge', '塑胶齿轮检测方法', 0, { file: 'notes-moulding.pdf' }],
          ['bearing', '内径怎么测才准', 15, { file: cutting }],
        ],
      },
    },
  },
  { owner: '2313', lessons: [['runner', '热流道选型 针阀还是开放', 58, { file: moulding, hasPreview: true }]] },
  {
    owner: '1001',
    directories: {
      从试模到量产: {
        price: 68,
        chapters: {
          '第一章 试模前': [['sheet', '上机前 图纸先核这五处', 0, { file: 'notes-design.pdf' }]],
          '第二章 试模中': [
            ['cavities', '一模多腔 走胶不齐怎么调', 29, { file: moulding, hasPreview: true }],
            ['cores', '水路堵了 从温差看出来', 19.9, { file: moulding }],
          ],
          '第三章 量产前': [],
        },
      },
      车间答疑: { price: 0, lessons: [['cutters', '小刀具断在型腔里怎么取', 0, { file: sound }]] },
    },
  },
]

/** Packages by teacher: kind, price, lessons. */
export const packages: Record<string, [vipType: 1 | 2 | 3, price: number, number: number][]> = {
  1302: [
    [1, 68, 3],
    [2, 128, 8],
    [3, 298, 30],
  ],
  1208: [[2, 59, 3]],
  2001: [
    [1, 39, 3],
    [3, 199, 20],
  ],
}

/** What learners ask and say, by lesson. */
export const lessonTalk: Record<string, Said[]> = {
  '分型面怎么定 十二例': [
    [
      '1209',
      '第一次听懂为什么圆角要留0.2的平台，回去就把旧图改了。',
      [
        ['1302', '改完先算一遍碰穿角，小于三度会拉伤。'],
        ['1209', '好的，我重新量'],
      ],
    ],
    ['1101', '第七例的遥控器，侧面有孔的话分型线往哪边让？', [['1302', '往动模让，夹线留在背面。']]],
    ['1206', '案例讲得实在，就是语速快了点。'],
  ],
  型腔刀路怎么排: [
    ['1202', '精光步距0.1，光洁度能到多少？', [['1325', '球刀R3，转速一万二，手摸没有刀纹，再抛光省一半时间。']]],
    ['1208', '等高接环绕的那一刀，进刀点怎么藏？'],
  ],
  '调机参数 五段射速怎么给': [
    ['1205', '照着表改了两台机，飞边没有了，缩水还差一点。', [['1315', '保压加半秒，先别动温度。']]],
    ['1203', '新来的学徒也看得懂，谢谢冯师傅。'],
  ],
  加工中心对刀与分中: [
    ['1212', '分中棒偏0.02是棒弯了还是主轴的问题？', [['1325', '转180度再碰一次，两次不一样就是棒。']]],
  ],
  '镜面抛光 油石到钻石膏': [
    ['1210', '1500号砂纸之后直接上3微米的膏，可以吗？', [['1204', '可以，但是要换木头，别用毛毡。']]],
  ],
  模具结构入门: [['1211', '做采购的也听懂了，讲得很清楚。']],
}
