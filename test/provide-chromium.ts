import { ensureChromium } from "../tools/web-engine"

export default function setup() {
    ensureChromium()
}
