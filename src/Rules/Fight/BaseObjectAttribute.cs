using Rules.Model;
using Rules.Tables;

namespace Rules.Fight;

/// <summary>The HP and stats of whatever can be hit.</summary>
public class BaseObjectAttribute(uint uiUnitID)
{
    /// <summary>Its row among the heroes or the monsters.</summary>
    public uint UnitID => uiUnitID;

    public MonsterType MobType { get; protected set; }
    public StatusInfo Status { get; protected set; } = new();

    /// <summary>What conditions add to the stats just now.</summary>
    public StatusInfo StatusBuff { get; } = new();

    public int HP { get; protected set; }
    public int MaxHP { get; protected set; }

    /// <summary>Its next attack counts so many times; then it is 1 again.</summary>
    public float ConditionAttackRate { get; set; } = 1;

    /// <summary>By which share its damage may fall short, and go beyond.</summary>
    public float RandomMinFactor { get; protected set; }

    /// <inheritdoc cref="RandomMinFactor"/>
    public float RandomMaxFactor { get; protected set; }

    /// <summary>Gives it these stats, which are not copied, and the full HP that they hold.</summary>
    public virtual void SetAttribute(StatusInfo? cStatusInfo)
    {
        if (cStatusInfo == null)
            return;
        Status = cStatusInfo;
        HP = (int)cStatusInfo.HP;
        MaxHP = (int)cStatusInfo.HP;
    }

    public void MinusHP(int iHP) => HP = Math.Max(0, HP - iHP);

    public void AddHP(int iHP) => HP = (int)Math.Min(MaxHP, (long)HP + iHP);

    /// <summary>The HP that its stats give it for a hit of its own, and more if that was the last one.</summary>
    public int LifeOfHit(bool hasKilled) => (int)(Status.WhenHitAddHP + (hasKilled ? Status.WhenKillAddHP * MaxHP : 0));

    /// <summary>Fills it up.</summary>
    /// <param name="iMaxHp">0 for as many as before.</param>
    public void SetMaxHP(int iMaxHp)
    {
        if (iMaxHp != 0)
            MaxHP = iMaxHp;
        HP = MaxHP;
    }

    /// <summary>From 0 to 1.</summary>
    public float GetHPRate() => MaxHP > 0 ? HP / (float)MaxHP : 0;

    public bool IsDead() => HP == 0;

    /// <summary>Whether the server counts otherwise.</summary>
    public bool CheckSyncHP(int iCurHP) => iCurHP != HP;

    public void SyncHP(int iCurHP) => HP = Math.Clamp(iCurHP, 0, MaxHP);
}
