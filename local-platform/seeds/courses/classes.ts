/** The platform's classes, each with its drawing, and those below it. */
export const classTree: Record<string, string> = {
  '塑胶模 base':
    '注塑模结构 base|分型与排位 plate|浇注系统 barrel|侧抽芯 slider|斜顶 rod|冷却系统 cooling|顶出系统 pins|齿轮模 gear|双色模 housing|模架选用 block|标准件 pillar',
  '五金模 stamp': '级进模 strip|拉深模 cylinder|弹性元件 spring|冲头与刃口 stamp',
  '数控编程 ballmill': '对刀与装夹 vise|型腔刀路 mill|刀具选用 facemill|五轴加工 ballmill',
  '注塑成型 pellets': '调机参数 barrel|缺陷分析 housing|试模 base|脱模 spray',
  '产品设计 housing': '外壳建模 housing|识图与公差 gauge',
  '电火花 electrode': '电极设计 electrode|线切割 wire|石墨加工 block',
  '精密测量 gauge': '三坐标 stone|量具 gauge|齿轮检测 gear',
  '钳工装配 vise': '配模 pins|导向件 pillar|飞模 stone',
  '热流道 nozzle': '热流道选型 nozzle|温控与维修 heater',
  '模流分析 cooling': '看懂报告 cooling|翘曲与收缩 housing',
  '热处理 heater': '淬火与变形 heater|渗氮 bar',
  '表面处理 spray': '镜面抛光 stone|晒纹 plate',
  '压铸模 cylinder': '压铸模结构 cylinder|压铸缺陷 fitting',
  '硅胶模 ring': '液态硅胶 ring|密封件 sleeve',
  '自动化 rail': '取件机械手 rail|嵌件上料 insert',
  '设备维修 ballscrew': '丝杠与导轨 ballscrew|主轴 bearing',
  '报价估价 portal-order': '模具报价 base|加工工时 mill',
  '车间管理 portal-works': '排产 portal-works|模具保养 spray',
  '材料选用 bar': '模具钢 bar|工程塑料 pellets',
  '3D打印 cooling': '随形水路 cooling|手板打样 housing',
}

/** The class of a lesson, by its cover. */
export const classOfCover: Record<string, string> = {
  ...{ sheet: '识图与公差', draw: '外壳建模', parting: '分型与排位', block: '分型与排位', cavities: '分型与排位' },
  ...{ tree: '浇注系统', slide: '侧抽芯', cores: '冷却系统', eject: '顶出系统', flow: '看懂报告' },
  ...{ mill: '对刀与装夹', toolpath: '型腔刀路', contour: '型腔刀路', cutters: '刀具选用', insert: '刀具选用' },
  ...{ strip: '级进模', gas: '弹性元件', spring: '弹性元件', cooling: '随形水路', press: '调机参数' },
  ...{ fault: '缺陷分析', heat: '淬火与变形', pillar: '淬火与变形', polish: '镜面抛光', spark: '电极设计' },
  ...{ plate: '线切割', spray: '脱模', stock: '标准件', base: '注塑模结构', nozzle: '热流道选型' },
  ...{ electrode: '电极设计', opened: '试模', shaft: '导向件', pins: '配模', sleeve: '配模', gear: '齿轮模' },
  ...{ measure: '三坐标', gauge: '齿轮检测', bearing: '量具', runner: '热流道选型' },
}

/** Further lessons by class: who teaches them, cover, name and price. */
export const classLessons: Record<string, [owner: string, cover: string, name: string, price: number][]> = {
  注塑模结构: [
    ['1301', 'opened', '三板模开模顺序', 19.9],
    ['2314', 'parting', '保险杠模具结构拆解', 128],
  ],
  斜顶: [
    ['1301', 'slide', '斜顶断裂 先查这三处', 29],
    ['1310', 'eject', '斜顶角度与行程', 35],
  ],
  双色模: [['1310', 'cavities', '双色模转盘怎么对位', 88]],
  模架选用: [['2308', 'base', '标准模架怎么选', 0]],
  标准件: [['2309', 'pins', '顶针与司筒 规格怎么看', 0]],
  冷却系统: [['1307', 'cooling', '医疗件模具的水路', 45]],
  级进模: [
    ['1303', 'stock', '级进模跳屑怎么治', 39],
    ['2302', 'spray', '端子级进模 日常保养', 0],
  ],
  拉深模: [['1303', 'sleeve', '拉深起皱与开裂', 32]],
  冲头与刃口: [['2302', 'plate', '冲裁间隙怎么取', 0]],
  对刀与装夹: [['1309', 'contour', '对刀仪怎么用才准', 9.9]],
  五轴加工: [
    ['1309', 'toolpath', '五轴清角 少一次装夹', 99],
    ['2310', 'contour', '五轴定位加工入门', 0],
  ],
  调机参数: [['1323', 'flow', '保压切换点怎么找', 25]],
  缺陷分析: [
    ['1306', 'fault', '缩水 从壁厚找原因', 19.9],
    ['1323', 'opened', '加强筋背面缩水 四种改法', 29],
    ['1322', 'spray', '料花与银纹 先看烘料', 0],
  ],
  试模: [['1307', 'press', '试模报告该写什么', 12]],
  外壳建模: [['1321', 'eject', '大型件加强筋布置', 36]],
  识图与公差: [['1314', 'parting', '看懂出口模具图纸', 49]],
  线切割: [['2311', 'stock', '慢走丝多次切割 参数怎么排', 39]],
  石墨加工: [['1309', 'electrode', '石墨电极 防崩角', 42]],
  三坐标: [['2306', 'contour', '曲面检测 怎么取点', 55]],
  量具: [['1307', 'shaft', '千分尺校准', 0]],
  飞模: [
    ['1301', 'shaft', '红丹飞模 看懂接触面', 26],
    ['1320', 'block', '压铸模飞模要点', 18],
  ],
  温控与维修: [['2313', 'heat', '热嘴漏胶 停机先做什么', 0]],
  看懂报告: [['1306', 'fault', '熔接线位置怎么挪', 38]],
  翘曲与收缩: [['1306', 'tree', '翘曲方向怎么判断', 45]],
  渗氮: [['2305', 'bearing', '渗氮层多厚才够', 15]],
  镜面抛光: [['1312', 'block', '镜面A1 最后三道工序', 68]],
  晒纹: [
    ['1316', 'spray', '晒纹前 抛到多少目', 0],
    ['2312', 'polish', '皮纹深度与拔模角', 22],
  ],
  压铸模结构: [['1305', 'tree', '铝压铸模 浇排系统', 58]],
  压铸缺陷: [
    ['2303', 'fault', '压铸气孔 从排气找起', 0],
    ['1320', 'heat', '粘模与龟裂', 27],
  ],
  液态硅胶: [['1311', 'cavities', '液态硅胶模 冷流道', 46]],
  密封件: [['1322', 'sleeve', '硅胶密封圈 飞边控制', 16]],
  取件机械手: [['1323', 'shaft', '机械手取件 夹具设计', 33]],
  嵌件上料: [['1310', 'insert', '嵌件模具 防错设计', 21]],
  丝杠与导轨: [['1315', 'measure', '丝杠反向间隙 自己测', 0]],
  主轴: [['1315', 'bearing', '主轴异响 怎么判断', 19.9]],
  模具报价: [
    ['1314', 'sheet', '一副模具怎么报价', 59],
    ['2314', 'stock', '报价漏项 十个教训', 0],
  ],
  加工工时: [['1309', 'cutters', '加工工时怎么估', 15]],
  排产: [['2301', 'gear', '多副模具同时开 怎么排', 38]],
  模具保养: [['2301', 'spray', '模具三级保养表', 0]],
  模具钢: [['2307', 'heat', '718H 和 S136 怎么选', 0]],
  工程塑料: [['2315', 'cooling', 'PC/ABS 烘料与成型', 0]],
  手板打样: [['2310', 'draw', '手板用什么工艺做', 0]],
}

/** Teachers' own classes, with the directories or names of the lessons in them. */
export const ownClasses: Record<string, Record<string, string[]>> = {
  1001: { 模具设计: ['结构入门', '电极'], 试模: ['问题分析'] },
  1302: { 注塑模设计: ['分型', '抽芯', '冷却'], 模流: [] },
  1309: { 五轴加工: ['清角'], 对刀与装夹: [] },
  1315: { 注塑调机: ['参数', '缺陷'], 设备: [] },
  1325: { 数控编程: ['刀路', '刀具'] },
  2001: { 钳工: ['配模', '导向'], 齿轮模: [] },
  2306: { 三坐标: ['建坐标系', '曲面'], 量具: [] },
  2313: { 热流道: ['针阀', '开放'] },
}
