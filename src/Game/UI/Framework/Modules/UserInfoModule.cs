using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>The card of a player: face, name, level, and what else a screen has room for.</summary>
public sealed class UserInfoModule : BaseUIModule
{
    const uint LevelAlone = 203020018;

    [Content] Text? m_cNickName, m_cUserLevel, m_cUserExp;
    [Content] Image? m_cUserIcon, m_cUserCloseIcon, m_cMasterLevelBadge;
    [Content] Slider? m_cExpSlider;
    [Content] Text? m_cWarPoint;

    /// <summary>The player's own card shows the face alone, and of a master the master level: his other one is the last.</summary>
    [Content] bool m_bCloseUp;

    public override void OnEnter()
    {
        base.OnEnter();
        var hero = MyHero;
        SetInfo(hero.Type, hero.Nickname, hero.level, hero.HeroMasterLevel, 0, m_bCloseUp);
        if (m_cUserIcon)
            m_cUserIcon.Sprite = GameData.OwnFace(hero.Type, m_bCloseUp);
        SetExp();
    }

    /// <param name="isBigIcon">For rows of lists and cards; their pictures are cut closer to the face.</param>
    public void SetInfo(CharacterConstant chrType, string nickname, int level, int masterLevel, int warpoint, bool isBigIcon)
    {
        SetNickName(nickname);
        SetLevel(level, masterLevel);
        SetIcon(chrType, isBigIcon);
        SetMasterEmblem(masterLevel);
        if (m_cWarPoint)
            m_cWarPoint.Value = CommonUtil.Amount(warpoint);
    }

    public void SetNickName(string nickname)
    {
        if (!m_cNickName)
            return;
        m_cNickName.ReadsMarks = false;
        m_cNickName.Value = nickname;
    }

    public void SetLevel(int level, int masterLevel)
    {
        if (m_cUserLevel)
            m_cUserLevel.Value = m_bCloseUp && masterLevel > 0
                ? TemplateExtension.GetTextFormat(Texts.MasterLevel, level, masterLevel)
                : LevelInWords(level, masterLevel);
    }

    public void SetIcon(CharacterConstant chrType, bool isBigIcon) =>
        SetIcon(isBigIcon ? GameData.FaceSmallImg(chrType) : GameData.FaceBigImg(chrType));

    public void SetIcon(Sprite? picture)
    {
        if (m_cUserIcon)
            m_cUserIcon.Sprite = picture;
    }

    public void SetMasterEmblem(int masterLevel)
    {
        if (!m_cMasterLevelBadge)
            return;
        var row = masterLevel < 1 ? null : Tables.PCLevel.GetPCLevelInfo(LevelType.MASTER, masterLevel);
        if (row != null)
            m_cMasterLevelBadge.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(row.m_szBadgeResource);
        m_cMasterLevelBadge.GameObject.SetActive(row != null);
    }

    /// <summary>How far the player's hero, or the account behind one that can't rise, is on the way to the next level.</summary>
    public void SetExp()
    {
        if (!m_cExpSlider)
            return;
        var hero = MyHero;
        var account = VezDataManager.User;
        var row = Tables.PCLevel.GetPCLevelInfo(hero.level, account.MasterLevel);
        var ratio = CalculateExpPer(row, row is { m_eLevelType: LevelType.CHARACTER } ? hero.exp : account.MasterExp);
        if (m_cUserExp)
            m_cUserExp.Value = $"{ratio * 100:##0.#}%";
        m_cExpSlider.Value = ratio;
    }

    public static float CalculateExpPer(PCLevelInfo? info, long exp) =>
        info is { m_uiNextExp: > 0 } ? exp / (float)info.m_uiNextExp : 0;

    public void SetIconColor(Color color)
    {
        if (m_cUserIcon)
            m_cUserIcon.Color = color;
    }

    /// <summary>The player has left.</summary>
    public void ShowCloseIcon()
    {
        if (m_cUserCloseIcon)
            m_cUserCloseIcon.GameObject.SetActive(true);
    }

    /// <summary>The master level is named once there is one.</summary>
    public static string LevelInWords(int level, int masterLevel) =>
        masterLevel > 0
            ? TemplateExtension.GetTextFormat(Texts.LevelAndMasterLevel, level, masterLevel)
            : TemplateExtension.GetTextFormat(LevelAlone, level);
}
