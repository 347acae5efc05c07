namespace Server.Storage;

/// <summary>Finds names for files that are put aside, so that none is ever written over.</summary>
static class KeptFiles
{
    /// <summary>The wanted name, with a number behind it if it is taken.</summary>
    public static string FreeName(string wanted)
    {
        var name = wanted;
        for (var number = 2; File.Exists(name); number++)
            name = wanted + number;
        return name;
    }
}
