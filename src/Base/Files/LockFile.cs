namespace Base;

/// <summary>A file that only one program at a time can hold, to keep others from the same work.</summary>
public static class LockFile
{
    // What Linux, macOS and Windows say of a file that somebody else holds.
    static readonly int[] held = [11, 35, unchecked((int)0x80070020)];

    /// <summary>
    /// Holds the file until the stream is closed or the program ends. Null while another program holds it.
    /// </summary>
    public static FileStream? TryHold(string path)
    {
        try
        {
            return new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (held.Contains(e.HResult))
        {
            return null;
        }
    }
}
