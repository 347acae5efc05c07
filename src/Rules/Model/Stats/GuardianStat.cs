using Rules.Tables;

namespace Rules.Model;

/// <summary>What three worn cores make of a hero's creature: its stage, its model, and what the stage adds to the hero.</summary>
public sealed class GuardianStat
{
    const int CoresNeeded = 3, FourthStage = 40, ThirdStage = 30;

    /// <summary>No core ever gets beyond it.</summary>
    public const int LastLevel = FourthStage;

    public GuardianStat(uint uID, IReadOnlyList<Core> cores) : this(uID, row => FindStage(row, cores))
    {
    }

    /// <summary>The creature as it would be at that stage.</summary>
    public GuardianStat(uint uID, int stage) : this(uID, _ => stage)
    {
    }

    GuardianStat(uint uID, Func<GuardianInfo, int> findStage)
    {
        if (VezTemplateManager.PC.GetPCInfo(uID) is not { } creature)
        {
            VezLogManager.Error("There is no creature {0}", uID);
            return;
        }
        CostumeModelPath = creature.m_szModelFile;
        if (!VezTemplateManager.Guardian.Collection.TryGetValue(creature.m_uiChangeGuardianTIDRef, out var row))
            return;
        var stage = findStage(row);
        CoreLevel = stage * 10;
        if (stage > 0)
            (AddAttack, AddDefense, AddHealth, CostumeModelPath) = stage switch
            {
                1 => (row.m_i1stAttack, row.m_i1stDefense, row.m_i1stHealth, row.m_sz1stChangeModelFile),
                2 => (row.m_i2ndAttack, row.m_i2ndDefense, row.m_i2ndHealth, row.m_sz2ndChangeModelFile),
                3 => (row.m_i3rdAttack, row.m_i3rdDefense, row.m_i3rdHealth, row.m_sz3rdChangeModelFile),
                _ => (row.m_i4thAttack, row.m_i4thDefense, row.m_i4thHealth, row.m_sz4thChangeModelFile),
            };
    }

    /// <summary>Ten times the stage, which goes from 0 to 4.</summary>
    public int CoreLevel { get; }

    /// <summary>No core is strengthened beyond this, until the others have followed.</summary>
    public int LevelCap => Math.Min(CoreLevel + Core.LevelsInStage, FourthStage);

    public int AddAttack { get; }

    public int AddDefense { get; }

    public int AddHealth { get; }

    public string CostumeModelPath { get; } = "";

    static int FindStage(GuardianInfo row, IReadOnlyList<Core> cores)
    {
        if (cores.Count < CoresNeeded)
            return 0;
        var lowest = Math.Min(cores[0].Level, Math.Min(cores[1].Level, cores[2].Level));
        return lowest switch
        {
            >= FourthStage => 4,
            >= ThirdStage => 3,
            _ when IsReached(row.m_i2ndChangeEnchant) => 2,
            _ when IsReached(row.m_i1stChangeEnchant) => 1,
            _ => 0,
        };

        bool IsReached(int level) => level > 0 && lowest >= level;
    }
}
