using Haulvane.Game.Core;
using Haulvane.Game.Tests.Data;

namespace Haulvane.Game.Tests.Core;

public class LocalizationTests : IClassFixture<RealTables>
{
    [Theory]
    [InlineData("\u0628", "\uFE8F")]
    [InlineData("\u0628\u0628", "\uFE90\uFE91")]
    [InlineData("\u0628\u0628\u0628", "\uFE90\uFE92\uFE91")]
    [InlineData("\u0628\u0627", "\uFE8E\uFE91")]
    [InlineData("\u0627\u0628", "\uFE8F\uFE8D")]
    [InlineData("\u064A 2024 km", "km 2024 \uFEF1")]
    [InlineData("plain 1.5\r\n", "plain 1.5\r\n")]
    public void Arabic_is_joined_and_put_into_display_order(string text, string shown) => Assert.Equal(shown, ArabicTextFixer.Fix(text));

    [Fact]
    public void Texts_fall_back_to_english_and_then_to_their_key()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-texts").FullName;
        File.WriteAllText(folder + "/LocalizationData", """{"A.Key": {"en": "English", "ru": " "}, "both": {"en": "first {0} {x"}}""");
        File.WriteAllText(folder + "/localization_custom", """[{"key": "both", "en": "second"}, {"en": "no key"}, {"key": "quoted", "ru": "\"Слово\"", "en": "Word"}]""");
        var texts = Localization.instance;
        texts.SetDelpoy(folder);
        texts.SetLanguage("ru");
        Assert.Equal("English", Localization.GetText("a.KEY"));
        Assert.Equal("first {0} {x", Localization.Format("both", 5));
        Assert.Equal("Слово", Localization.GetText("quoted"));
        Assert.Equal("Not.There", Localization.GetText("Not.There"));
        Assert.Equal("default", Localization.GetText("Not.There", "default"));
        texts.SetLanguage("en");
    }
}
