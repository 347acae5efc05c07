using System.Collections;

namespace Engine.Core;

/// <summary>All running routines, in the order in which they were started.</summary>
sealed class Routines
{
    readonly List<Routine> running = [];

    public Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (owner.IsDestroyed || !owner.GameObject.ActiveInHierarchy)
        {
            Log.Warning($"{owner.GetType().Name} on {owner.Transform.Path} is not active and can't start a routine");
            routine.Stop();
            return routine;
        }
        routine.Next = owner.FirstRoutine;
        owner.FirstRoutine = routine;
        running.Add(routine);
        routine.Run();
        return routine;
    }

    public void Step()
    {
        running.RemoveAll(static r => r.IsDone);
        var count = running.Count; // those that start meanwhile have run their first step already
        for (var i = 0; i < count; i++)
            running[i].Continue();
    }

    public void EndFrame()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
            running[i].ContinueAtEnd();
    }
}
