/** Returns the name of the server's executable in `binaries/` for an operating system and a processor. */
export function getServerFileName(platform: NodeJS.Platform, processor: string): string {
    if (platform === "win32") return "tovarin-server-windows.exe"
    const system = platform === "darwin" ? "darwin" : "linux"
    return `tovarin-server-${system}-${processor === "arm64" ? "arm64" : "amd64"}`
}
