using Game.App;

namespace Game.Model;

public static class Util
{
    /// <summary>A value by its name in a table, or by its number.</summary>
    public static T StringToEnum<T>(string stringEnum, T defaultValue) where T : struct, Enum
    {
        if (Enum.TryParse<T>(stringEnum, out var value))
            return value;
        VezLogManager.Error($"Util.StringToEnum<{typeof(T).FullName}>( {stringEnum} )");
        return defaultValue;
    }
}
