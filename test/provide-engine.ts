import { provideWebEngine } from "../tools/web-engine"

export default function setup() {
    provideWebEngine()
}
