/*
 * Rehearses the drops of a monster at this object's place, once per round of the base class's
 * routine. Each round sends gold and souls towards the hero's "Dum_Hit" point, then copies every
 * box prefab anew. Hero must be set.
 */
using System.Numerics;
using Engine.Core;
using Game.Battle;
using Rules.Tables;

namespace Game.Render.Gallery;

/// <summary>Its object leaves what a monster does: gold and souls for a hero, and boxes that lie there for a while.</summary>
public sealed class DropRehearsal : Rehearsal
{
    const int Pieces = 3;

    public BaseLifeObject Hero = null!;

    /// <summary>A soul leaves the first.</summary>
    public List<GameObject> Boxes = [];

    protected override void Play()
    {
        Actors.SetMainPlayer(Hero.GameObject);
        var heart = Hero.GetDummy("Dum_Hit");
        for (var i = 0; i < Pieces; i++)
        {
            if (Effects.PlayEffectCommon(eCommonEffect.GoldDrop1 + i, Transform.Position, "GoldDrop") is { } gold)
                gold.GetOrAdd<DropItem>()
                    .Play(Transform, i, 5.5f + 1.5f * i, bSoulItem: false, bRotRes: false, 2.5f, heart, bUsePool: true);
            if (Effects.PlayEffectCommon(eCommonEffect.DropItem, Transform.Position + Vector3.UnitY, "DropItem") is { } soul)
            {
                // Spreads the souls evenly around the vertical axis: with 3 pieces they start at
                // 0, 120 and 240 degrees, each pitched by -25.
                var way = Vector3.Transform(Vector3.UnitZ, Angles.Rotation(new(-25, 360f / Pieces * i, 0)));
                soul.GetOrAdd<DropItemChaseEffect>().StartChase(heart, way, 1.5f, 6.3f, 0.2f * i, Hero.GameObject);
            }
        }
        // Box numbers go on after the gold's 0 to 2, so the first box is 3.
        for (var i = 0; i < Boxes.Count; i++)
            Instantiate(Boxes[i]).GetOrAdd<DropItem>()
                .Play(Transform, Pieces + i, 4.5f, bSoulItem: i == 0, bRotRes: false, 1, null, bUsePool: false);
    }
}
