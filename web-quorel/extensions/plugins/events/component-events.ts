import { readAnything, readGivenId, readMembers, readRecord, readText } from "@/core/socket/plugin-event-reader"
import { pluginEventListener, pluginEventSender } from "./plugin-event-hooks"

export const usePluginFormSubmittedEvent = pluginEventSender("FormSubmitted", "form:submitted")
export const usePluginEventHandlerTriggeredEvent = pluginEventSender("EventHandlerTriggered", "handler:triggered")
export const usePluginFieldRefSendValueEvent = pluginEventSender("FieldRefSendValue", "field-ref:send-value")

export const usePluginFormResetListener = pluginEventListener(
    "form:reset",
    readRecord({ formName: readText, fieldToReset: readText }),
)
export const usePluginFormSetValuesListener = pluginEventListener(
    "form:set-values",
    readRecord({ formName: readText, data: readMembers }),
)
export const usePluginFieldRefSetValueListener = pluginEventListener(
    "field-ref:set-value",
    readRecord({ fieldRef: readGivenId, value: readAnything }),
)
