/*
 * Compares the hero's war point with a suggested power and shows the verdict by an indicator, a
 * text and a colour. SetInfo stores the suggested power and draws everything; OnChangeWarPoint
 * later judges again with the stored value. Entering the module alone fills only the captions,
 * through ReplaceText.
 */
using Engine.Core;
using Engine.Graphics;
using Engine.UI;
using Rules.Tables;

namespace Game.UI.Framework;

/// <summary>Whether the hero's power is enough for a content.</summary>
public sealed class RecommendModule : BaseUIModule
{
    /// <summary>
    /// The verdict, 0 to 2, is added to FirstVerdict, so the three texts need ids in a row, in the
    /// order easy, fitting, hard.
    /// </summary>
    const uint Recommended = 200020034, Current = 200020043, FirstVerdict = 251010021;
    const float Band = 0.07f;

    static readonly Color green = Of(105, 226, 150);

    [Content] Text? m_textRecommendedPower, m_textRecommendedPowerValue, m_textCurrentPower, m_textCurrentPowerValue;
    [Content] Text? m_textJudgedDifficulty;
    /// <summary>Easy, fitting, hard.</summary>
    [Content] List<Image> m_listDifficultyIndicator = [];

    /// <summary>
    /// Indexed by the verdict, so the order has to stay that of Judge's results.
    /// </summary>
    readonly Color[] verdictColors = [Of(166, 236, 28), Of(255, 178, 0), Of(237, 28, 36)];
    int m_suggestedPower;

    public void SetInfo(int suggestedPower)
    {
        m_suggestedPower = suggestedPower;
        if (m_textRecommendedPowerValue)
            m_textRecommendedPowerValue.Value = suggestedPower.ToString("N0");
        SetIndicator();
        ReplaceText();
    }

    /// <summary>The hero has become stronger or weaker.</summary>
    public void OnChangeWarPoint() => SetIndicator();

    /// <summary>0 for easy, 1 for fitting, 2 for hard: what lies within some percent of the hero's power fits.</summary>
    public static int Judge(int power, int suggested)
    {
        // Cut to a whole number: a power of 1000 gives 70, so 930 to 1070 fits, 929 is easy and
        // 1071 is hard. Below a power of 15 the band is 0 and only an equal number fits.
        var band = (int)(power * Band);
        if (suggested > power + band)
            return 2;
        return suggested < power - band ? 0 : 1;
    }

    public void SetIndicator()
    {
        var power = MyHero.GetHeroWarPoint;
        if (m_textCurrentPowerValue)
        {
            m_textCurrentPowerValue.Value = power.ToString("N0");
            m_textCurrentPowerValue.Color = green;
        }
        var verdict = Judge(power, m_suggestedPower);
        // Exactly the indicator at the verdict's place is lit; a list that is too short just
        // lights none.
        for (var i = 0; i < m_listDifficultyIndicator.Count; i++)
            m_listDifficultyIndicator[i].GameObject.SetActive(i == verdict);
        if (m_textJudgedDifficulty)
            m_textJudgedDifficulty.Value = TemplateExtension.GetText(FirstVerdict + (uint)verdict);
        SetChangeColor(m_textRecommendedPowerValue, verdictColors[verdict]);
        SetChangeColor(m_textJudgedDifficulty, verdictColors[verdict]);
    }

    public override void ReplaceText()
    {
        if (m_textRecommendedPower)
            m_textRecommendedPower.Value = TemplateExtension.GetText(Recommended);
        if (m_textCurrentPower)
            m_textCurrentPower.Value = TemplateExtension.GetText(Current);
    }

    static void SetChangeColor(Text? text, Color rgb)
    {
        // Takes over red, green and blue only, so a text keeps its own transparency.
        if (text)
            text.Color = rgb with { A = text.Color.A };
    }

    static Color Of(int r, int g, int b) => new(r / 255f, g / 255f, b / 255f);
}
