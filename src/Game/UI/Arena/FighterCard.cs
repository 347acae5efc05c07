using Engine.Core;
using Engine.UI;
using Game.Model;
using Game.UI.Framework;
using Rules.Model;
using Rules.Tables;

namespace Game.UI.Arena;

/// <summary>
/// Somebody who takes part in a match: before it, while it loads, and over its bars. A template has the parts that it
/// needs.
/// </summary>
public sealed class FighterCard : Component
{
    [Content] GameObject? m_goKnown, m_LoadingObject;
    [Content] Image? m_IconImage, m_NationalFlagImage, m_LoadingSlider;
    [Content] Text? m_NameText, m_RankPoint, m_LoadingPercent;
    [Content] RankBadge? m_Rank;

    /// <summary>Whom the card shows; nobody while he is being looked for.</summary>
    public ArenaLoadingInfo? Player { get; private set; }

    /// <inheritdoc cref="RankBadge.Set(long, long)"/>
    public void SetInfo(ArenaLoadingInfo? player, long ranking = 0)
    {
        Player = player;
        m_goKnown.Show(player != null);
        m_LoadingObject.Show(player == null);
        if (player == null)
            return;
        m_IconImage?.Sprite = GameData.FaceOf(player);
        m_NationalFlagImage?.Sprite = GameData.GetNationalFlagIcon(player.strCountryCode);
        m_NameText.SetText(player.strName);
        m_RankPoint.SetText(player.RankPoint.ToString("N0"));
        m_Rank?.Set(player.TemplateID, ranking);
        SetProgress(player.IsLoadingComlete ? 100 : 0);
    }

    public void SetProgress(int percent)
    {
        m_LoadingPercent.SetText($"{percent}%");
        m_LoadingSlider?.FillAmount = percent / 100f;
    }

    /// <summary>Leaves the emblem of the highest rank only to those with the most points.</summary>
    public static void SetValidTopRankCheck(IEnumerable<FighterCard> cards)
    {
        var top = cards.Where(card => card.Player is { } one && IsHighest(one.TemplateID)).ToList();
        foreach (var card in top.Where(card => top.Exists(other => other.Player!.RankPoint > card.Player!.RankPoint)))
            card.m_Rank?.Set(card.Player!.TemplateID - 1);

        static bool IsHighest(int rank) =>
            Tables.Rank.FindContext((uint)rank) is { m_uNextRankTIDRef: 0 };
    }

    /// <summary>The player's own hero, as it stands in a league.</summary>
    public static ArenaLoadingInfo Own(PvPData standing) => new()
    {
        HeroIdx = MyHero.hero_idx,
        eCharType = MyHero.Type,
        strName = MyHero.Nickname,
        RankPoint = standing.LeagueRankPoint,
        TemplateID = (int)standing.Rankid,
        strCountryCode = Account.VezLoginManager.Instance.ISOCountryCode,
    };

    public static ArenaLoadingInfo Of(OtherHeroInfo hero) => new()
    {
        HeroIdx = hero.HeroIdx,
        eCharType = (CharacterConstant)hero.HeroId,
        strName = hero.Nickname,
        RankPoint = hero.DuelRankPoint,
        TemplateID = hero.DuelRankTemplateId,
        strCountryCode = hero.CountryCode,
        Outfits = hero.GetOutfits(),
    };
}
