using Rules.Tables;
using static Rules.Tables.TermsType;

namespace Rules.Fight;

/// <summary>When an option of an item or a skill holds: up to three things that must have happened, and a chance.</summary>
public class TermsOption
{
    /// <summary>After so many seconds without a hit, a combo begins anew.</summary>
    public const float SecondsOfACombo = 3;

    readonly BaseTerms[] pieces = [];
    readonly TermsType first;
    readonly float m_fTermsRate = 100;

    public TermsOption(uint uiID, object? goOwner)
    {
        Owner = goOwner;
        if (!VezTemplateManager.TermsOption.Collection.TryGetValue(uiID, out var row))
        {
            VezLogManager.Warning("Check TermsOption ID - {0} ", uiID);
            return;
        }
        BaseTerms?[] all =
        [
            CreateTermsPiece(row.m_e1stTerms, row.m_f1stTermsValue),
            CreateTermsPiece(row.m_e2ndTerms, row.m_f2ndTermsValue),
            CreateTermsPiece(row.m_e3rdTerms, row.m_f3rdTermsValue),
        ];
        pieces = [.. all.OfType<BaseTerms>()];
        first = all[0]?.GetTermsType ?? NONE;
        FirstApply = row.m_iIsFirstApplyBool == 1;
        m_fTermsRate = row.m_iTermsChance * 0.001f;
    }

    /// <summary>Whose option it is.</summary>
    public object? Owner { get; }

    /// <summary>It gives its condition to the owner's attacks, once, and not to the owner.</summary>
    public bool FirstApply { get; }

    public TermsType GetFirstApplyTermsType() => first;

    public static BaseTerms? CreateTermsPiece(TermsType eTermsType, float fTermsValue) => eTermsType switch
    {
        HP_UNDER or HP_UNDER_ONCE => new HpUnderTerms(eTermsType, fTermsValue),
        ONCE_DAMAGED_VALUE or COMBO_OVER_COUNT => new OverValueTerms(eTermsType, fTermsValue),
        STACK_DAMAGED_VALUE or N_ATK_COUNT or S_ATK_COUNT or A_ATK_COUNT or DAMAGED_COUNT =>
            new SumTerms(eTermsType, fTermsValue),
        COMBO_INTERVAL_COUNT => new ComboIntervalCountTerms(fTermsValue),
        N_ATK_ENEMY_SUCCESS or S_ATK_ENEMY_SUCCESS or A_ATK_ENEMY_SUCCESS =>
            new HappenedTerms(eTermsType, isOnce: true),
        >= GET_WEAKNESS and <= AIRBORNE => new HappenedTerms(eTermsType, isOnce: false),
        _ => null,
    };

    /// <summary>Tells it that something has happened for which it may wait.</summary>
    public virtual void SetTermsValue(TermsType eTermsType, float fValue)
    {
        foreach (var piece in pieces)
            piece.SetTermsValue(eTermsType, fValue);
    }

    /// <summary>Whether the option holds now. What has happened is used up by that, also when the chance fails.</summary>
    public bool CheckTerms()
    {
        if (pieces.Length == 0 || !Array.TrueForAll(pieces, static piece => piece.CheckTerms()))
            return false;
        foreach (var piece in pieces)
            piece.Played();
        return Dice.Range(0f, 100) <= m_fTermsRate;
    }
}
