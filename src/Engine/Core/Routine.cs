using System.Collections;

namespace Engine.Core;

/// <summary>A running routine. Another one can yield it, to go on when it has ended.</summary>
public sealed class Routine
{
    internal readonly Component Owner;
    internal Routine? Next; // among the owner's

    // The iterator that runs, and those that wait for it to end.
    IEnumerator steps;
    Stack<IEnumerator>? outer;

    object? waitsFor;
    double due;
    int frame;
    bool isRunning;

    internal Routine(Component owner, IEnumerator steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    /// <summary>Ended by itself, by an exception, by <see cref="Stop"/> or with its object.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Ends it. Called from inside the routine, the current step still runs to its end.</summary>
    public void Stop()
    {
        if (IsDone)
            return;
        IsDone = true;
        Unlink();
        if (!isRunning)
            Close();
    }

    internal bool WaitsForEndOfFrame => ReferenceEquals(waitsFor, Wait.EndOfFrame);

    /// <summary>Runs the next step if what it waits for has come.</summary>
    internal void Continue()
    {
        if (!IsDone && frame != Time.Frame && IsDue())
            Run();
    }

    /// <summary>
    /// Runs the next step if it waits for the end of the frame, which may follow another step in the same frame.
    /// </summary>
    internal void ContinueAtEnd()
    {
        if (!IsDone && WaitsForEndOfFrame)
            Run();
    }

    bool IsDue() => waitsFor switch
    {
        Wait wait => wait.For switch
        {
            Wait.Kind.Seconds => Time.Now >= due,
            Wait.Kind.RealSeconds => Time.RealNow >= due,
            Wait.Kind.Until => Test(wait),
            Wait.Kind.EndOfFrame => false,
            _ => true,
        },
        Request request => request.IsDone,
        Routine other => other.IsDone,
        _ => true,
    };

    bool Test(Wait wait)
    {
        try
        {
            return wait.Test!();
        }
        catch (Exception e)
        {
            Fail(e);
            return false;
        }
    }

    internal void Run()
    {
        isRunning = true;
        try
        {
            while (!IsDone)
            {
                if (!steps.MoveNext())
                {
                    (steps as IDisposable)?.Dispose();
                    if (outer is not { Count: > 0 })
                    {
                        Stop();
                        break;
                    }
                    steps = outer.Pop();
                }
                else if (steps.Current is IEnumerator inner)
                {
                    (outer ??= new()).Push(steps);
                    steps = inner;
                }
                else if (MustWait(steps.Current))
                {
                    break;
                }
            }
        }
        catch (Exception e)
        {
            Fail(e);
        }
        isRunning = false;
        if (IsDone)
            Close();
    }

    bool MustWait(object? yielded)
    {
        waitsFor = yielded;
        frame = Time.Frame;
        if (yielded is not Wait wait)
            return true;
        // Frame lengths add up to a little less than the sum that was meant.
        const double slack = 1e-4;
        switch (wait.For)
        {
            case Wait.Kind.Seconds: due = Time.Now + wait.Length - slack; break;
            case Wait.Kind.RealSeconds: due = Time.RealNow + wait.Length - slack; break;
            case Wait.Kind.Until: return !wait.Test!();
        }
        return true;
    }

    void Fail(Exception e)
    {
        Owner.Report(e);
        Stop();
    }

    void Close()
    {
        try
        {
            (steps as IDisposable)?.Dispose(); // runs what stands in finally
            while (outer is { Count: > 0 })
                (outer.Pop() as IDisposable)?.Dispose();
        }
        catch (Exception e)
        {
            Owner.Report(e);
        }
    }

    void Unlink()
    {
        if (Owner.FirstRoutine == this)
        {
            Owner.FirstRoutine = Next;
            return;
        }
        for (var at = Owner.FirstRoutine; at != null; at = at.Next)
            if (at.Next == this)
                at.Next = Next;
    }
}
