import { exposeDesktopBridge } from "./desktop-bridge"

exposeDesktopBridge()
