namespace Base;

public enum Severity { Info, Warning, Error }

/// <summary>The engine's log: one line to standard error, and to whoever listens.</summary>
public static class Log
{
    /// <summary>
    /// A line was written: its level, its text, the exception if there was one. May be raised on any thread.
    /// </summary>
    public static event Action<Severity, string, Exception?>? Written;

    /// <summary>
    /// Every line, also those that listeners of <see cref="Written"/> don't get. May be raised on any thread.
    /// </summary>
    public static event Action<Severity, string>? Printed;

    /// <summary>Lines below this level reach the listeners only.</summary>
    public static Severity Shown { get; set; } = Severity.Info;

    public static void Info(string text) => Write(Severity.Info, text, null);

    public static void Warning(string text) => Write(Severity.Warning, text, null);

    public static void Error(string text) => Write(Severity.Error, text, null);

    /// <summary>Says where an exception that was caught came from.</summary>
    public static void Exception(Exception exception, string where) =>
        Write(Severity.Error, $"{where}: {exception.Message}", exception);

    /// <summary>A line for whoever sits at the terminal; the listeners don't get it.</summary>
    public static void Print(Severity level, string text)
    {
        if (level >= Shown)
            Tell(Console.Error, $"{level}: {text}");
        Printed?.Invoke(level, text);
    }

    /// <summary>
    /// Prints a line as it stands. Where the terminal has been closed nobody reads it, and the program goes on.
    /// </summary>
    public static void Tell(TextWriter terminal, string line)
    {
        try
        {
            terminal.WriteLine(line);
        }
        catch (IOException)
        {
        }
    }

    static void Write(Severity level, string text, Exception? exception)
    {
        Print(level, exception == null ? text : $"{text}\n{exception}");
        Written?.Invoke(level, text, exception);
    }
}
