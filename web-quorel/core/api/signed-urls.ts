import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { createLogger } from "../browser/logger"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { useServerStatus } from "../state/server-status"

const logger = createLogger("SignedUrls")

const ONE_DAY = 86_400

/** Payload with the path and validity period, then the signature, both in URL-safe base64. */
export type SignedUrlToken = `${string}.${string}`

/**
 * Signs URLs for requests that can't send the token as a header, such as those of media elements and external players.
 */
export class SignedUrlSigner {
    constructor(
        private readonly secret: string,
        /** Validity of a token in seconds. */
        private readonly ttl: number,
    ) {}

    async generateToken(endpoint: string): Promise<SignedUrlToken> {
        const iat = Math.floor(Date.now() / 1000)
        const payload = toUrlSafe(btoa(JSON.stringify({ endpoint, iat, exp: iat + this.ttl })))
        return `${payload}.${await this.generateHMACSignature(payload)}`
    }

    async generateQueryParam(endpoint: string, prefix = "?"): Promise<string> {
        return `${prefix}token=${encodeURIComponent(await this.generateToken(endpoint))}`
    }

    async generateHMACSignature(text: string): Promise<string> {
        const encoder = new TextEncoder()
        const algorithm = { name: "HMAC", hash: "SHA-256" }
        const key = await crypto.subtle.importKey("raw", encoder.encode(this.secret), algorithm, false, ["sign"])
        const signature = await crypto.subtle.sign("HMAC", key, encoder.encode(text))
        return toUrlSafe(btoa(String.fromCharCode(...new Uint8Array(signature))))
    }
}

function toUrlSafe(base64: string): string {
    return base64.replaceAll("+", "-").replaceAll("/", "_").replaceAll("=", "")
}

export function createSignedUrlSigner(key: string): SignedUrlSigner {
    if (!key) throw new Error("There is no key to sign with")
    return new SignedUrlSigner(key, ONE_DAY)
}

/**
 * Returns the stored authentication token, and functions that use it to sign URLs. These functions return an empty
 * string if they can't sign, for example because the server's status hasn't loaded or the server has no password.
 */
export function useServerPassword() {
    const password = useAtomValue(serverAuthTokenAtom)
    const serverHasPassword = !!useServerStatus()?.serverHasPassword
    return useMemo(() => {
        async function sign(generate: (signer: SignedUrlSigner) => Promise<string>): Promise<string> {
            if (!serverHasPassword || !password) return ""
            try {
                return await generate(createSignedUrlSigner(password))
            } catch (error) {
                logger.error("Failed to generate HMAC token:", error)
                return ""
            }
        }
        return {
            password,
            getHMACTokenQueryParam: (endpoint: string, prefix?: string) =>
                sign((signer) => signer.generateQueryParam(endpoint, prefix)),
            generateHMACToken: (endpoint: string) => sign((signer) => signer.generateToken(endpoint)),
        }
    }, [password, serverHasPassword])
}
