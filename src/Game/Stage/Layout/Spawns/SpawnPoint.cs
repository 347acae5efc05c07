using Engine.Core;
using Game.Battle;

namespace Game.Stage;

/// <summary>Where a monster comes, and where it faces. The point moves onto the ground nearby.</summary>
public abstract class SpawnPoint : Component
{
    /// <summary>0 for none.</summary>
    public uint m_uMobID;

    public eSpawnType m_eSpawnAniType;

    protected override void OnStart() => ResetMonsterPos(GameObject);

    public static bool ResetMonsterPos(GameObject goObj) => goObj.Transform.PutOnGround();

    /// <summary>Switches the point off if there is no ground near it.</summary>
    public void ResetEnablePos() => GameObject.SetActive(ResetMonsterPos(GameObject));

    [ContentRule]
    static void NamesAMonster(SpawnPoint point, ContentReport report) => Check(point.m_uMobID, report);

    /// <summary>Whether somebody has that id; 0 is nobody.</summary>
    internal static void Check(uint id, ContentReport report)
    {
        var all = Tables.Monster;
        if (id == 0 || all.IsEmpty() || all.HasMonsterResInfo(id))
            return;
        var hint = Nearest.Hint($"{id}", all.Collection.Keys.Select(known => $"{known}"));
        report.Add($"there is no monster {id}{hint}");
    }
}
