using Engine.Core;
using Engine.Space;
using Game.Battle;

namespace Game.Stage;

/// <summary>A volume that calls up a monster at the <see cref="GimmickObjectInfo"/> below it.</summary>
public sealed class GimmickTrigger : Component
{
    /// <summary>How many times the volume calls its monster.</summary>
    public int m_iRepeatCount;

    public string[] m_arrAllowedTags = [ActorTag.Pc];

    int m_iEnterCount;
    string m_szSpawnMsg = "";

    public int RepeatCount { set => m_iRepeatCount = Math.Max(0, value); }

    /// <param name="szMsg">What the screen says when it comes.</param>
    public void SetGimmickMobInfo(uint uiMobID, string szMsg)
    {
        GetBelow<GimmickObjectInfo>()?.SetGimmickMonsterID(uiMobID);
        m_szSpawnMsg = szMsg;
    }

    public bool IsTagAllowed(Collider other) => m_arrAllowedTags.Contains(other.GameObject.Tag);

    protected override void OnTriggerEnter(Collider other)
    {
        if (!IsTagAllowed(other) || m_iEnterCount >= m_iRepeatCount || GetBelow<GimmickObjectInfo>() is not { } point)
            return;
        m_iEnterCount++;
        if (point.SpawnGimmickMonster())
            Bus?.OnSpawnGimmick(m_szSpawnMsg);
    }
}

public sealed class GimmickObjectInfo : SpawnPoint
{
    public void SetGimmickMonsterID(uint uMobID) => m_uMobID = uMobID;

    /// <summary>False if it has none to call.</summary>
    public bool SpawnGimmickMonster()
    {
        if (m_uMobID != 0)
            Transform.CreateMonster(m_uMobID, m_eSpawnAniType);
        return m_uMobID != 0;
    }
}
