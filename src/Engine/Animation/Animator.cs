using Engine.Core;

namespace Engine.Animation;

/// <summary>Lets all that is animated go on by a frame, in the order in which it was switched on.</summary>
sealed class Animator : WorldService
{
    readonly List<Animated?> all = [];
    int holes;

    public override Phase Phase => Phase.Animate;

    public void Add(Animated one)
    {
        one.Place = all.Count;
        all.Add(one);
    }

    public void Remove(Animated one)
    {
        if (one.Place < 0)
            return;
        all[one.Place] = null;
        one.Place = -1;
        holes++;
    }

    protected override void Step()
    {
        if (holes > 0)
            Close();
        for (int i = 0, count = all.Count; i < count; i++)
            try
            {
                all[i]?.Advance();
            }
            catch (Exception e)
            {
                all[i]?.Report(e);
            }
    }

    void Close()
    {
        var kept = 0;
        for (var i = 0; i < all.Count; i++)
            if (all[i] is { } one)
            {
                one.Place = kept;
                all[kept++] = one;
            }
        all.RemoveRange(kept, all.Count - kept);
        holes = 0;
    }
}
