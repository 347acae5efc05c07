using Game.Tables;

namespace Game.Tests;

public sealed class KoreanParticleTests
{
    [Theory]
    [InlineData("{0}이(가) 왔다", "잿불", "잿불이 왔다")]
    [InlineData("{0}이(가) 왔다", "해자", "해자가 왔다")]
    [InlineData("<color=Gold>{0}</color>을(를) 얻었다", "골드", "<color=Gold>골드</color>를 얻었다")]
    [InlineData("레이드 ({0})과(와)", "보통", "레이드 (보통)과")]
    [InlineData("{0}은(는) 없다", "Odessa", "Odessa은(는) 없다")]
    public void The_particle_fits_the_word_that_is_filled_in(string format, string word, string text) =>
        Assert.Equal(text, TemplateExtension.GetTextFormat(format, word));
}
