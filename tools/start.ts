import { spawn } from "node:child_process"
import { dirname, join } from "node:path"
import { hasScreen } from "../stand-in/desktop/find-web-engine"
import { findElectronBinary } from "./electron-binary"
import { until } from "./running-application"
import { provideWebEngine } from "./web-engine"

const buildFolder = dirname(import.meta.dirname)
const application = join(buildFolder, "application")
const standIns = join(buildFolder, "stand-in")

/** Where a browser on this machine finds the client while the application has no window to show it in. */
const PAGE_PORT = "43210"

const electron = hasScreen() ? findElectronBinary(process.cwd()) : undefined
if (!electron) provideWebEngine()

const [program, programArguments] = electron
    ? [electron, [application]]
    : [process.execPath, ["--require", join(standIns, "desktop/register.cjs"), join(application, "main.cjs")]]

const child = spawn(program, [...programArguments, ...process.argv.slice(2)], {
    stdio: "inherit",
    env: {
        QUOREL_NATIVE_PLAYER: join(standIns, "native-player"),
        ...(hasScreen() ? {} : { DESKTOP_PAGE_PORT: PAGE_PORT }),
        ...process.env,
    },
})
child.on("exit", (code) => {
    process.exitCode = code ?? 1
})
for (const signal of ["SIGINT", "SIGTERM"] as const) process.on(signal, () => child.kill(signal))

if (!hasScreen()) {
    const address = `http://127.0.0.1:${PAGE_PORT}`
    const answers = () =>
        fetch(address).then(
            (response) => response.ok,
            () => child.exitCode !== null,
        )
    await until("the client", answers)
    if (child.exitCode === null) {
        console.log(`\nThere is no screen here. A browser on this machine shows Quorel at ${address}\n`)
    }
}
