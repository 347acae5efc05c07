using Rules.Tables;

namespace Rules.Failures;

/// <summary>General failures.</summary>
public static class ClientException
{
    public sealed class ManagerDuplicatedException(string type)
        : BaseClientException($"There seems to be multiple instances in the singleton manager \"{type}\".");

    public sealed class Undefined(string format, params object?[] objs) : BaseClientException(string.Format(format, objs));

    public sealed class ResourceLoadFail(string path) : BaseClientException($"Resourse (\"{path}\") load failed");

    public sealed class InstantiateFailed(string name) : BaseClientException($"Failed to instantiate \"{name}\"");

    public sealed class ResourceDoesNotMatchContext(string path, eTemplateType eType)
        : BaseClientException($"Resource \"{path}\" seems have inconstancy with context from {eType}Template");

    public sealed class StageInfoNotFound : BaseClientException
    {
        public StageInfoNotFound(ContentType eType, uint stageID)
            : base($"Failed to find Stage({stageID}) information from \"{eType}\" mode") { }

        public StageInfoNotFound(ZarnCategory cat, ZarnLevel lv, ModeType mode, int level)
            : base($"Failed to find Stage({level}) of {cat}.{lv}.{mode} information from \"Zarn\" mode") { }
    }

    public sealed class WrongChanceValue(eTemplateType eTemplate, uint uGroupID)
        : BaseClientException($"Probability calculations were not right. (Group {uGroupID} of {eTemplate} Template)");

    public sealed class InvalidConsantValue(Type type, int iValue)
        : BaseClientException($"Value \"{iValue}\" has not defined in constant type \"{type.FullName}\"");

    public sealed class WrongHeroID(uint iValue) : BaseClientException($"ID \"{iValue}\" does not seem to be a hero character.");

    public sealed class StageInitializeFailed(ContentType eContentType, uint uID)
        : BaseClientException($"Failed to initialize \"{eContentType}\" mode stage (ID = {uID})");

    public sealed class NullOrEmptyStringException(Type type)
        : BaseClientException($"String of {type.FullName} can not be null or empty");

    public sealed class InvalidHeroLevelException(int level, int masterLevel)
        : BaseClientException($"A hero of Level {level} and Master level {masterLevel} can not exist");

    public sealed class InvalidObjectException(string name, Type type)
        : BaseClientException($"{name} is not a \"{type.FullName}\" object");
}
