/** The parts of Google's receiver framework that the page uses. The page loads the framework from Google's server. */
export interface CastFramework {
    CastReceiverContext: { getInstance(): CastReceiverContext }
    CastReceiverOptions: new () => {
        disableIdleTimeout: boolean
        customNamespaces: Record<string, string>
    }
    messages: { MessageType: { LOAD: string } }
    events: { EventType: { SEEKED: string } }
    system: { MessageType: { JSON: string } }
}

export interface CastReceiverContext {
    getPlayerManager(): PlayerManager
    addCustomMessageListener(namespace: string, listener: (event: { data: unknown }) => void): void
    start(options: InstanceType<CastFramework["CastReceiverOptions"]>): void
    /** Sends to all senders if `senderId` is undefined. */
    sendCustomMessage(namespace: string, senderId: string | undefined, message: unknown): void
}

export interface LoadRequest {
    media?: { contentType?: string }
}

interface PlayerManager {
    setMessageInterceptor(type: string, interceptor: (request: LoadRequest) => LoadRequest): void
    addEventListener(type: string, listener: () => void): void
}

declare global {
    const cast: { framework: CastFramework }
}
