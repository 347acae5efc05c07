using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Model;
using Rules.Failures;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>
/// How things are shown everywhere: icons, grades, amounts and times. Widgets that a screen lacks are left out.
/// </summary>
public static class CommonUtil
{
    static readonly string[] gradeNames = ["01_Normal", "02_magic", "03_Rare", "04_Hero", "05_legendary", "06_Ancient"];
    static readonly string[] gradeSprites = [.. gradeNames.Select(name => $"UI/UI_Item/Item_icon_Bg_{name}")];

    static readonly Color[] gradeColors =
    [
        Of(219, 219, 219), Of(67, 227, 200), Of(0, 163, 255), Of(182, 121, 232), Of(255, 129, 68), Of(255, 204, 0),
    ];

    /// <summary>The colours of what there is too little of, and of what there is enough of or is a bargain.</summary>
    public static readonly Color Bad = Of(229, 96, 106), Good = Of(84, 192, 138);

    /// <summary>A missing picture hides the image.</summary>
    public static void SetIcon(string iconPath, Image? target)
    {
        if (!target)
            return;
        target.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>(iconPath);
        target.Enabled = target.Sprite;
        if (!target.Enabled)
            VezLogManager.Error("Empty Data - (ImagePath : {0})", iconPath);
    }

    public static void SetName(uint nameTID, Text? txt) => txt.SetText(nameTID);

    public static void SetLockIcon(bool isLock, Image? LockIcon) =>
        SetIcon(isLock ? "UI/UI_popup/popup_Icon_Lock_On_Off" : "UI/UI_popup/popup_Icon_Lock_Off_Off", LockIcon);

    public static void SetLockIconActive(bool isLock, Image? LockIcon) => LockIcon.Show(isLock);

    public static string GetEquipTypeName(ItemType type) => type switch
    {
        ItemType.ITEM_WEAPON => TemplateExtension.GetText(207010008),
        >= ItemType.ITEM_HELMET and <= ItemType.ITEM_DECO =>
            TemplateExtension.GetText(207010013 + (uint)(type - ItemType.ITEM_HELMET)),
        _ => "",
    };

    // ---- Numbers

    /// <summary>Money and whatever else is counted: 12,500.</summary>
    public static string Amount(double value) => value.ToString("n0");

    /// <summary>How many there are, on a tile: 12500. Seen from 1 on.</summary>
    public static void SetCount(int value, Text? txt)
    {
        txt.Show(value > 0);
        txt.SetText(value.ToString());
    }

    /// <summary>Such as "Lv. 7".</summary>
    public static string LevelText(int level) => TemplateExtension.GetTextFormat(Texts.Level, level);

    public static void SetLevel(long lv, Text? txtObj, string Format = "") =>
        txtObj.SetTextFormat(Format == "" ? "{0}" : Format, lv);

    /// <summary>"+7" on something that was strengthened; hidden otherwise.</summary>
    public static void SetPlus(int level, Text? txt)
    {
        txt.Show(level > 0);
        txt.SetText($"+{level}");
    }

    /// <summary>What there is of what is needed; red while it is too little.</summary>
    public static string GetNeedText(int have, int need) =>
        $"<color={(have < need ? "red" : "white")}>{have}</color> / {need}";

    /// <summary>Seconds as a clock: 01:02:05.</summary>
    public static string GetTime(double timeSecond)
    {
        var seconds = timeSecond > 0 ? (long)timeSecond : 0;
        return $"{seconds / 3600:d2}:{seconds / 60 % 60:d2}:{seconds % 60:d2}";
    }

    // ---- Grades

    /// <param name="addGrade">So many grades higher than it is.</param>
    public static void SetGrade(
        GradeType grade, Image? targetImg = null, Text? targetTxt = null, int addGrade = 0, Image? targetFrame = null)
    {
        grade += addGrade;
        if (targetImg)
            targetImg.Sprite = GetGradeSprite(grade);
        if (targetFrame)
            targetFrame.Sprite = GetGradeFrame(grade);
        if (!targetTxt)
            return;
        targetTxt.Value = GetGradeText(grade);
        targetTxt.Color = GetGradeColor(grade);
    }

    /// <summary>The ground of a slot. What is no grade gets the plainest.</summary>
    public static Sprite? GetGradeSprite(GradeType grade) =>
        VezAssetBundleManager.ResourcesLoad<Sprite>(gradeSprites[IsGrade(grade) ? IndexOf(grade) : 0]);

    public static Sprite? GetGradeFrame(GradeType grade)
    {
        var isPrecious = IsGrade(grade) && grade >= GradeType.GRADE_HERO;
        return VezAssetBundleManager.ResourcesLoad<Sprite>(isPrecious
            ? $"UI/UI_Item/Item_icon_frame_{gradeNames[IndexOf(grade)]}"
            : "UI/UI_Item/common_Btn_AccS_2_On");
    }

    /// <summary>As many as the grade is above the plainest, which has none. The ground of a slot shows them by itself.</summary>
    public static Sprite? GetGradePips(GradeType grade) =>
        IsGrade(grade) && grade > GradeType.GRADE_NORMAL
            ? VezAssetBundleManager.ResourcesLoad<Sprite>($"UI/UI_Item/Pips_{gradeNames[IndexOf(grade)]}")
            : null;

    public static Color GetGradeColor(GradeType grade) => gradeColors[IndexOf(grade)];

    public static string GetGradeText(GradeType grade) => TemplateExtension.GetText(200020001 + (uint)IndexOf(grade));

    static bool IsGrade(GradeType grade) => grade is >= GradeType.GRADE_NORMAL and <= GradeType.GRADE_ANCIENT;

    static int IndexOf(GradeType grade) =>
        IsGrade(grade) ? (int)grade - 1 : throw new ClientException.InvalidConsantValue(typeof(GradeType), (int)grade);

    static Color Of(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);
}
