using System.Runtime.CompilerServices;
using Engine.Core;

namespace Engine.Tests;

public class SignalTests
{
    sealed class Guest : Component
    {
        public void Hear() { }
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference ListenAndGo(Signal signal)
    {
        var listener = new GameObject("Guest").Add<Guest>();
        signal.Add(listener.Hear);
        EngineObject.DestroyNow(listener.GameObject);
        return new(listener);
    }

    [Fact]
    public void What_outlives_a_scene_does_not_hold_those_that_listened_in_it()
    {
        using var world = new World();
        var signal = new Signal();
        var gone = ListenAndGo(signal);
        signal.Add(static () => { });
        GC.Collect();
        Assert.False(gone.IsAlive);
    }

    [Fact]
    public void A_value_that_a_listener_takes_back_reaches_nobody_behind_it()
    {
        var signal = new Signal<string>();
        var heard = "";
        signal.Add(text => { if (text == "wrong") signal.Raise("right"); });
        signal.Add(text => heard += text);
        signal.Raise("wrong");
        Assert.Equal("right", heard);
    }
}
