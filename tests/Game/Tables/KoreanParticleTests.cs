using Rules.Tables;

namespace Game.Tests;

public sealed class KoreanParticleTests
{
    [Theory]
    [InlineData("{0}이(가) 왔다", "잿불", "잿불이 왔다")]
    [InlineData("{0}이(가) 왔다", "해자", "해자가 왔다")]
    [InlineData("<color=Gold>{0}</color>을(를) 얻었다", "골드", "<color=Gold>골드</color>를 얻었다")]
    [InlineData("레이드 ({0})과(와)", "보통", "레이드 (보통)과")]
    [InlineData("{0}을(를) 이겼다", "녹스 [보통]", "녹스 [보통]을 이겼다")]
    [InlineData("{0}은(는) 없다", "Odessa", "Odessa은(는) 없다")]
    [InlineData("전투력 {0}이(가) 필요하다", "12,345", "전투력 12,345가 필요하다")]
    [InlineData("전투력 {0}이(가) 필요하다", "12,300", "전투력 12,300이 필요하다")]
    [InlineData("{0}(으)로 간다", "지옥", "지옥으로 간다")]
    [InlineData("{0}(으)로 간다", "쟈른의 굴", "쟈른의 굴로 간다")]
    [InlineData("{0}(으)로 간다", "도서관 2", "도서관 2로 간다")]
    public void The_particle_fits_the_word_that_is_filled_in(string format, string word, string text) =>
        Assert.Equal(text, TemplateExtension.GetTextFormat(format, word));

    [Theory]
    [InlineData("{0}이 왔다", "{0}이(가)")]
    [InlineData("<color=Gold>{name}</color>로 간다", "</color>(으)로")]
    [InlineData("잿불를 불렀다", "잿불를")]
    [InlineData("{0} 님이 {1}레벨이 되어 {2}을(를) 얻고 마을을 떠났다", null)]
    public void A_text_has_both_forms_where_words_are_filled_in(string text, string? named) =>
        Assert.Equal(named != null, KoreanParticles.MistakeIn(text)?.Contains(named ?? "", StringComparison.Ordinal) ?? false);
}
