using Rules.Tables;

namespace Rules.Fight;

/// <summary>HP, rage and stats of a hero in battle.</summary>
public sealed class CharacterAttribute : BaseObjectAttribute
{
    public CharacterAttribute(uint uiUnitID) : base(uiUnitID)
    {
        if (VezTemplateManager.PC.GetPCInfo(uiUnitID) is not { } row)
            return;
        SetMaxHP(row.m_iDefaultHp);
        RandomMinFactor = row.m_fDamageMin;
        RandomMaxFactor = row.m_fDamageMax;
        MaxRagePoint = row.m_iRagePointMax;
    }

    /// <summary>For a monster that a server counts among the fighters of a room, and gives its stats.</summary>
    public CharacterAttribute(MonsterResInfo monster) : base(monster.m_uiID) => MobType = monster.m_eMonsterType;

    public int RagePoint { get; private set; }
    public int MaxRagePoint { get; private set; }
    public bool RageMode { get; set; }
    public float RemainRageTime { get; set; }

    /// <summary>Goes on with the HP and the rage of the one whom it replaces.</summary>
    public void ApplyAttribute(CharacterAttribute cCharAttr)
    {
        HP = cCharAttr.HP;
        MaxHP = cCharAttr.MaxHP;
        RagePoint = cCharAttr.RagePoint;
        MaxRagePoint = cCharAttr.MaxRagePoint;
        RageMode = cCharAttr.RageMode;
        RemainRageTime = cCharAttr.RemainRageTime;
    }

    /// <summary>
    /// It keeps the share that it has of its HP, but of those that its own stats give it: a spirit has more than its hero.
    /// </summary>
    public void TakeOwnMeasure()
    {
        if ((int)Status.HP is > 0 and var own && own != MaxHP && MaxHP > 0)
        {
            HP = HP == 0 ? 0 : Math.Max(1, (int)Math.Round((double)HP * own / MaxHP));
            MaxHP = own;
        }
    }

    public void AddRagePoint(int iRagePoint) => RagePoint = Math.Min(MaxRagePoint, RagePoint + iRagePoint);

    public float GetRagePointRate() => MaxRagePoint > 0 ? RagePoint / (float)MaxRagePoint : 0;

    public void InitRagePoint() => RagePoint = 0;

    /// <summary>As the server has it.</summary>
    public void SetRagePoint(int iRagePoint, int iRagePointMax)
    {
        RagePoint = iRagePoint;
        MaxRagePoint = iRagePointMax;
    }

    /// <summary>Each frame. True in the one in which the rage ends.</summary>
    public bool UpdateRemainRageTime()
    {
        if (RemainRageTime == 0 || (RemainRageTime -= Time.Delta) > 0)
            return false;
        RemainRageTime = 0;
        RageMode = false;
        return true;
    }
}
