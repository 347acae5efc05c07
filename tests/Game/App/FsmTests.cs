using Engine.Core;
using Game.App;

namespace Game.Tests;

public class FsmTests
{
    static readonly List<string> seen = [];
    readonly World world = new();
    readonly Machine machine;
    readonly Dictionary<char, FSMState> states;

    sealed class Machine : FSMSystem;

    sealed class State(char name) : FSMState
    {
        public Action? Late;

        public override void OnEnter() => seen.Add($"+{name}");
        public override void OnEnter(object? oParam) => seen.Add($"+{name}({oParam})");
        public override void OnExit() => seen.Add($"-{name}");
        public override void OnLateUpdate() => Late?.Invoke();
        public override void Reason() => seen.Add($"?{name}");
        public override string ToString() => name.ToString();
    }

    public FsmTests()
    {
        seen.Clear();
        machine = new GameObject().Add<Machine>();
        states = "ABCX".ToDictionary(c => c, c => (FSMState)new State(c));
        foreach (var name in "ABC")
            machine.AddState(states[name]);
    }

    // Calls: a letter goes there, ^ pushes, < pops, - goes back. Then what the states saw, the current and the previous one.
    [Theory]
    [InlineData("", "", "A A")]
    [InlineData("B", "-A +B", "B A")]
    [InlineData("A", "-A +A", "A A")]
    [InlineData("B-", "-A +B -B +A", "A B")]
    [InlineData("B--", "-A +B -B +A -A +B", "B A")]
    [InlineData("B^C<", "-A +B +C(p) -C", "B A")]
    [InlineData("^B^C<", "+B(p) +C(p) -C", "B A")]
    [InlineData("X", "", "A A")]
    [InlineData("<", "", "A A")]
    public void Transitions(string calls, string expected, string ends)
    {
        for (var i = 0; i < calls.Length; i++)
        {
            if (calls[i] == '^')
                machine.PushState(states[calls[++i]], "p");
            else if (calls[i] == '<')
                machine.PopState();
            else if (calls[i] == '-')
                machine.GoToPreviousState();
            else
                machine.GoToState(states[calls[i]]);
        }

        Assert.Equal(expected, string.Join(' ', seen));
        Assert.Equal(ends, $"{machine.CurrentState} {machine.PreviousState}");
        Assert.Null(machine.NextState);
    }

    [Fact]
    public void The_state_that_the_end_of_a_frame_leads_to_decides_next()
    {
        var a = (State)states['A'];
        a.Late = () => machine.GoToState(states['B']);

        world.Step(0.1f);

        Assert.Equal(["-A", "+B", "?B"], seen);
    }
}
