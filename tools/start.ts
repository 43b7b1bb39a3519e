import { spawn } from "node:child_process"
import { dirname, join } from "node:path"
import { hasScreen } from "../stand-in/desktop/find-web-engine"
import { findElectronBinary } from "./electron-binary"
import { sandboxSwitches } from "./electron-sandbox"
import { findPagePort } from "./page-port"
import { standInEnvironment } from "./stand-in-environment"
import { ensureChromium } from "./web-engine"

const buildFolder = dirname(import.meta.dirname)
const application = join(buildFolder, "application")

const { DESKTOP_PAGE_PORT = hasScreen() ? undefined : String(await findPagePort()) } = process.env

const electron = hasScreen() ? findElectronBinary(process.cwd()) : undefined
if (!electron) ensureChromium()

const [program, programArguments] = electron
    ? [electron, [...sandboxSwitches(electron), application]]
    : [
          process.execPath,
          ["--require", join(buildFolder, "stand-in/desktop/register.cjs"), join(application, "main.cjs")],
      ]

const child = spawn(program, [...programArguments, ...process.argv.slice(2)], {
    // The stand-in exits when this channel closes, so that it doesn't outlive this process.
    stdio: ["inherit", "inherit", "inherit", "ipc"],
    env: {
        DESKTOP_DRIVEN: "1",
        ...standInEnvironment(buildFolder),
        ...process.env,
        ...(DESKTOP_PAGE_PORT && { DESKTOP_PAGE_PORT }),
    },
})
child.on("exit", (code) => {
    process.exitCode = code ?? 1
})
for (const signal of ["SIGINT", "SIGTERM"] as const) process.on(signal, () => child.kill(signal))
