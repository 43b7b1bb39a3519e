const SERVER_ADDRESS = "127.0.0.1:43211"

export function getServerBaseUrl(stripScheme = false): string {
    return stripScheme ? SERVER_ADDRESS : `http://${SERVER_ADDRESS}`
}
