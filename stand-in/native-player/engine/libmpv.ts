import { type LibraryHandle, load, out, pointer, struct, type TypeObject } from "koffi"

const FILE_NAMES: Partial<Record<NodeJS.Platform, string[]>> = {
    // Includes the paths that Homebrew uses on Apple silicon and on Intel.
    darwin: ["libmpv.2.dylib", "/opt/homebrew/lib/libmpv.2.dylib", "/usr/local/lib/libmpv.2.dylib"],
    win32: ["libmpv-2.dll"],
}

export type Pointer = bigint
export type LibmpvFunction = ReturnType<LibraryHandle["func"]>
type Parameter = string | TypeObject | ReturnType<typeof out>

export const EVENT = struct({ id: "int", error: "int", request: "uint64", data: "void *" })
export const EVENT_PROPERTY = struct({ name: "str", format: "int", value: "void *" })
export const EVENT_END = struct({ reason: "int" })
export const EVENT_LOG = struct({ prefix: "str", level: "str", text: "str" })
const RENDER_PARAMETERS = pointer(struct({ type: "int", data: "void *" }))

let functions: ReturnType<typeof declareFunctions> | undefined

/** Returns the functions of the user's libmpv. The library is loaded when it is first needed. */
export function openLibmpv() {
    functions ??= declareFunctions(findLibrary())
    return functions
}

function findLibrary(): LibraryHandle {
    const names = process.env.LIBMPV ? [process.env.LIBMPV] : (FILE_NAMES[process.platform] ?? ["libmpv.so.2"])
    for (const name of names) {
        try {
            return load(name)
        } catch {
            // Try the next name.
        }
    }
    throw new Error("libmpv was not found. Install it, or choose VideoCore in the playback settings.")
}

function declareFunctions(library: LibraryHandle) {
    const declare = (result: string, name: string, ...parameters: Parameter[]) =>
        library.func(`mpv_${name}`, result, parameters)
    return {
        create: declare("void *", "create"),
        initialize: declare("int", "initialize", "void *"),
        setOption: declare("int", "set_option_string", "void *", "str", "str"),
        readOptions: declare("int", "load_config_file", "void *", "str"),
        setProperty: declare("int", "set_property_string", "void *", "str", "str"),
        getProperty: declare("int", "get_property", "void *", "str", "int", "void *"),
        observe: declare("int", "observe_property", "void *", "uint64", "str", "int"),
        command: declare("int", "command", "void *", "str *"),
        requestLog: declare("int", "request_log_messages", "void *", "str"),
        nextEvent: declare("void *", "wait_event", "void *", "double"),
        eventName: declare("str", "event_name", "int"),
        errorText: declare("str", "error_string", "int"),
        freeNode: declare("void", "free_node_contents", "void *"),
        createRenderer: declare("int", "render_context_create", out("void **"), "void *", RENDER_PARAMETERS),
        updateRenderer: declare("uint64", "render_context_update", "void *"),
        render: declare("int", "render_context_render", "void *", RENDER_PARAMETERS),
    }
}
