using System.Diagnostics;

namespace Game.DevTools;

/// <summary>
/// Marks a stretch of work for a profiler that listens to <see cref="SourceName"/>. Without one it does nothing.
/// </summary>
public readonly struct ProfilingScope(string title, params ReadOnlySpan<object?> values) : IDisposable
{
    public const string SourceName = "Game";

    static readonly ActivitySource source = new(SourceName);

    readonly Activity? activity = source.HasListeners() ? source.StartActivity(string.Format(title, values)) : null;

    public void Dispose() => activity?.Dispose();
}
