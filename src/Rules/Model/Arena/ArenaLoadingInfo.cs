using OvrinCommon;
using Rules.Tables;

namespace Rules.Model;

/// <summary>What is shown of a player while a match loads.</summary>
public sealed class ArenaLoadingInfo
{
    public long AccountIdx { get; set; } = -1;
    public long HeroIdx { get; set; } = -1;
    public bool IsLoadingComlete { get; set; }
    public CharacterConstant eCharType { get; set; }
    public string strName { get; set; } = "";
    public string strLoadingPercent { get; set; } = "";
    public int RankGrade { get; set; } = -1;
    public int Tier { get; set; } = -1;
    public int RankPoint { get; set; } = -1;

    /// <summary>The row of the player's rank.</summary>
    public int TemplateID { get; set; } = -1;

    public string strCountryCode { get; set; } = "";

    /// <summary>What is seen on the hero; none for the player's own.</summary>
    public IReadOnlyDictionary<OutfitSlot, OutfitData>? Outfits { get; set; }

    public static ArenaLoadingInfo Of(PVPOtherHero hero)
    {
        var rank = VezTemplateManager.Rank.FindContext((uint)hero.RankTemplateId);
        return new()
        {
            HeroIdx = hero.HeroIdx, eCharType = (CharacterConstant)hero.HeroId,
            strName = hero.HeroNickname, strCountryCode = hero.CountryCode,
            RankPoint = hero.RankPoint, TemplateID = hero.RankTemplateId,
            RankGrade = (int?)rank?.m_eRankGrade ?? 0, Tier = rank?.m_iTier ?? 0,
        };
    }

    /// <summary>What is complete stays so.</summary>
    public void Advance(int percent, bool isComplete)
    {
        strLoadingPercent = percent.ToString();
        IsLoadingComlete = IsLoadingComlete || isComplete;
    }
}
