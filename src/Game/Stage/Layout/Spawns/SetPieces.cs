using Engine.Core;
using Game.App;
using Game.Battle;
using Rules.Tables;

namespace Game.Stage;

// What stands in a stage from its beginning. Where a stage is only looked at, without a game around it, these stay empty.

public sealed class TrapSpawnInfo : Component
{
    /// <summary>The row of the trap. A monster that is none does not come.</summary>
    public uint m_uiMobID;

    public eSpawnType m_eSpawnAniType;

    protected override void OnStart()
    {
        if (VezSceneManager.CurrentScene != null
            && Tables.Monster.GetMonsterResInfo(m_uiMobID)?.m_eMonsterType == MonsterType.TRAP_MONSTER)
            Transform.CreateMonster(m_uiMobID, m_eSpawnAniType);
    }
}

/// <summary>Becomes something that can be broken, as large as the object is.</summary>
public sealed class BrokenObjectInfo : Component
{
    public const float BurstHeight = 1.8f;

    const float SecondsSeen = 0.05f;

    /// <summary>0 for none.</summary>
    public uint m_uObjID;

    /// <summary>It is broken already.</summary>
    public bool m_bPreLoad;

    protected override void OnCreate()
    {
        if (m_uObjID == 0 || VezSceneManager.CurrentScene == null)
            return;
        if (Transform.CreateMonster(m_uObjID, eSpawnType.None) is { } thing)
        {
            thing.m_cBrokenObjectInfo = this;
            thing.ObjectScale = Transform.LocalScale.X;
            if (m_bPreLoad)
                thing.SetForceBroken(BurstHeight);
        }
        After(SecondsSeen, () => GameObject.SetActive(false));
    }
}
