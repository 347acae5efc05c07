using Rules.Tables;

namespace Rules.Failures;

/// <summary>Failures of data tables and their rows.</summary>
public static class TemplateException
{
    public sealed class BinFileNotFound(string templateName)
        : BaseClientException($"Failed to load \"{templateName}\" because bin asset could not be found");

    public sealed class BinFileIsEmpty(string templateName) : BaseClientException($"\"{templateName}\" bin file is empty");

    public sealed class MultipleIDFound(uint id, eTemplateType eType)
        : BaseClientException($"Multiple context IDs \"{id}\" were found in the \"{eType}\"Template");

    public sealed class ContextNotExist(uint id, eTemplateType eType)
        : BaseClientException($"{eType}Template does not have context of id \"{id}\"");
}
