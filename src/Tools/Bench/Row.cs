using System.Diagnostics;

namespace Tools.Bench;

/// <summary>Some work and the most that it may cost.</summary>
abstract record Row(string Name, double AtMost)
{
    /// <summary>The figure that is held against the allowed one, and what to show.</summary>
    public abstract (double Value, string Shown) Measure();
}

/// <summary>Work that may take so many times as long as a baseline, which runs in turns with it.</summary>
sealed record Ratio(string Name, double AtMost, Action Work, string Against, Action Baseline) : Row(Name, AtMost)
{
    const int Samples = 301;
    static readonly TimeSpan shortest = TimeSpan.FromMicroseconds(200);

    /// <summary>Runs after each piece of work and each baseline, and does not count.</summary>
    public Action? CleanUp { get; init; }

    /// <summary>Tells how many there are in a second, too.</summary>
    public bool IsRate { get; init; }

    public override (double Value, string Shown) Measure()
    {
        var workTimes = CountFor(Work);
        var baseTimes = CountFor(Baseline);
        var work = new double[Samples];
        var baseline = new double[Samples];
        for (var i = 0; i < Samples; i++)
        {
            work[i] = Time(Work, workTimes);
            baseline[i] = Time(Baseline, baseTimes);
        }
        var figure = Median(work);
        var against = Median(baseline);
        var rate = IsRate ? $" ({1e6 / figure:N0} a second)" : "";
        return (figure / against, $"{figure,8:0.0} µs{rate}, {figure / against:0.00} x {Against} ({against:0.0} µs)");
    }

    /// <summary>Warms it up, and answers how often a sample repeats it.</summary>
    int CountFor(Action action)
    {
        var times = 1;
        Compiled.Run(() =>
        {
            if (Time(action, times) * times < shortest.TotalMicroseconds && CleanUp == null)
                times *= 2;
        });
        return times;
    }

    /// <summary>Microseconds for one.</summary>
    double Time(Action action, int count)
    {
        var start = Stopwatch.GetTimestamp();
        for (var i = 0; i < count; i++)
            action();
        var time = Stopwatch.GetElapsedTime(start).TotalMicroseconds / count;
        CleanUp?.Invoke();
        return time;
    }

    static double Median(double[] values)
    {
        Array.Sort(values);
        return values[values.Length / 2];
    }
}

/// <summary>Work that may take so long on an ordinary machine, on average.</summary>
sealed record Milliseconds(string Name, double AtMost, Action Work) : Row(Name, AtMost)
{
    static readonly TimeSpan warmUp = TimeSpan.FromSeconds(1), measured = TimeSpan.FromSeconds(3);

    public override (double Value, string Shown) Measure()
    {
        Run(warmUp);
        var figure = Run(measured);
        return (figure, $"{figure,8:0.00} ms");
    }

    double Run(TimeSpan length)
    {
        var start = Stopwatch.GetTimestamp();
        var count = 0;
        for (; Stopwatch.GetElapsedTime(start) < length; count++)
            Work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds / count;
    }
}

/// <summary>Work that may allocate so many bytes each time, once it runs steadily.</summary>
sealed record Bytes(string Name, double AtMost, Action Work) : Row(Name, AtMost)
{
    const int Times = 1000;

    public override (double Value, string Shown) Measure()
    {
        for (var i = 0; i < Times; i++)
            Work();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Times; i++)
            Work();
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / (double)Times;
        return (bytes, $"{bytes,8:0.##} bytes");
    }
}

/// <summary>Anything that is counted, or measured by itself.</summary>
sealed record Figure(string Name, double AtMost, string Unit, Func<double> Count) : Row(Name, AtMost)
{
    public override (double Value, string Shown) Measure()
    {
        var value = Count();
        return (value, $"{value,8:0.#} {Unit}");
    }
}
