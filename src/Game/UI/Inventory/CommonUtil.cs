using Engine.Graphics;
using Engine.UI;
using Game.App;
using Game.Tables;

namespace Game.UI.Inventory;

/// <summary>How items are shown everywhere: their icons and their grades. Widgets that a screen lacks are left out.</summary>
public static class CommonUtil
{
    static readonly string[] gradeNames = ["01_Normal", "02_magic", "03_Rare", "04_Hero", "05_legendary", "06_Ancient"];

    static readonly Color[] gradeColors =
    [
        Of(219, 219, 219), Of(67, 227, 200), Of(0, 163, 255), Of(182, 121, 232), Of(255, 129, 68), Of(255, 204, 0),
    ];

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

    /// <param name="addGrade">So many grades higher than it is.</param>
    public static void SetGrade(GradeType grade, Image? targetImg = null, Text? targetTxt = null, int addGrade = 0, Image? targetFrame = null)
    {
        grade += addGrade;
        var name = gradeNames[Math.Clamp((int)grade, 1, gradeNames.Length) - 1];
        if (targetImg)
            targetImg.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>($"UI/UI_Item/Item_icon_Bg_{name}");
        if (targetFrame)
            targetFrame.Sprite = VezAssetBundleManager.ResourcesLoad<Sprite>($"UI/UI_Item/Item_icon_frame_{name}");
        if (targetTxt)
            (targetTxt.Value, targetTxt.Color) = (GetGradeText(grade), GetGradeColor(grade));
    }

    public static Color GetGradeColor(GradeType grade) => gradeColors[IndexOf(grade)];

    public static string GetGradeText(GradeType grade) => TemplateExtension.GetText(200020001 + (uint)IndexOf(grade));

    static int IndexOf(GradeType grade) => grade is >= GradeType.GRADE_NORMAL and <= GradeType.GRADE_ANCIENT
        ? (int)grade - 1
        : throw new ClientException.InvalidConsantValue(typeof(GradeType), (int)grade);

    static Color Of(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);
}
