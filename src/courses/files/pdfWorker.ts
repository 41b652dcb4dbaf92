import '@/helpers/olderViews'
import 'pdfjs-dist/legacy/build/pdf.worker.mjs'
