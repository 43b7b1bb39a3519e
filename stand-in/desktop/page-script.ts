import { existsSync, readFileSync } from "node:fs"
import { join } from "node:path"
import type { WebPreferences } from "electron"
import type { PageSetup } from "./page/page-setup"

/**
 * Returns the script to inject into a page. It contains the stand-in's own code, the preload script, and the modules
 * that the preload script can load. The window's additional arguments contain their paths, as in
 * `--name=/path/of/a/file`.
 */
export function createPageScript(
    bridgeScript: string,
    { additionalArguments = [], webviewTag = false }: WebPreferences,
    names: Pick<PageSetup, "outbox" | "inbox">,
) {
    const setup: PageSetup = {
        ...names,
        platform: process.env.DESKTOP_PLATFORM ?? process.platform,
        argv: [process.execPath, ...additionalArguments],
        bridgeScript,
        webviewTag,
    }
    const namedFiles = additionalArguments.map((argument) => argument.replace(/^[^=]*=/, "")).filter(existsSync)
    const modules = [bridgeScript, ...namedFiles].map((file) => {
        const code = readFileSync(file, "utf8")
        return `${JSON.stringify(file)}: function (require, process, module, exports) {${code}\n}`
    })
    const pageCode = readFileSync(join(__dirname, "page.cjs"), "utf8")
    return `{ const exports = {}; (function () {${pageCode}\n})()
        exports.startPage(${JSON.stringify(setup)}, { ${modules.join(",\n")} }) }`
}
