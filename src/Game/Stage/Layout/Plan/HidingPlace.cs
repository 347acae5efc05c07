using Engine.Core;
using Game.Battle;

namespace Game.Stage;

/// <summary>
/// A place in a wave where one more monster may hide. Of all such places in a stage, one is the right one, each time
/// another.
/// </summary>
public sealed class HidingPlace : Component
{
    public uint Who;

    /// <summary>Decides where, before the monsters of the stage are counted.</summary>
    public static void Choose(SectorInfo stage)
    {
        if (stage.GameObject.GetAllBelow<HidingPlace>() is not [_, ..] all)
            return;
        var place = all[Dice.Range(0, all.Count)];
        var point = place.GameObject.Add<MobSpawnInfo>();
        point.m_uMobID = place.Who;
        point.m_eSpawnAniType = eSpawnType.Spawn1;
    }
}
