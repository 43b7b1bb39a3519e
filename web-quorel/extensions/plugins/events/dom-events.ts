import type { PluginDOMActionParams, PluginDOMManipulation } from "@/core/records/plugin-dom"
import { readAnything, readFlag, readGivenId, readList, readRecord, readText } from "@/core/socket/plugin-event-reader"

const options = { withInnerHTML: readFlag, withOuterHTML: readFlag, identifyChildren: readFlag }
const query = { selector: readText, requestId: readGivenId, ...options }
const observation = { selector: readText, observerId: readGivenId, ...options }
const readQuery = readRecord(query)

const readParams = readRecord<PluginDOMActionParams>({
    ...query,
    name: readText,
    value: readAnything,
    html: readText,
    text: readText,
    classNames: readList(readText),
    className: readText,
    property: readText,
    cssText: readText,
    childId: readText,
    siblingId: readText,
    listenerId: readGivenId,
    event: readText,
    key: readText,
})

/** Functions that parse plugins' requests to read or change the page, by event type. */
export const DOM_EVENT_READERS = {
    "dom:query": readQuery,
    "dom:query-one": readQuery,
    "dom:observe": readRecord(observation),
    "dom:observe-in-view": readRecord({ ...observation, margin: readText }),
    "dom:stop-observe": readRecord({ observerId: readGivenId }),
    "dom:create": readRecord({ tagName: readText, requestId: readGivenId }),
    "dom:manipulate": readRecord<PluginDOMManipulation>({
        elementId: readGivenId,
        action: readText,
        params: (sent) => readParams(sent ?? {}),
        requestId: readGivenId,
    }),
}
