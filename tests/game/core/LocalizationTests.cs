/*
 * Checks the text side of the game: ArabicTextFixer, the joining and formatting of texts in
 * Localization, its fallbacks, its capitals, and what a change of language does to visible
 * objects. Localization.instance is shared, so the constructor resets the services before each
 * test. The tests that need texts write small tables to a temporary folder and load them through
 * SetDelpoy or Init.
 */
using Haulvane.Engine;
using Haulvane.Game.Core;
using Haulvane.Game.Tests.Data;
using Haulvane.Game.UI;

namespace Haulvane.Game.Tests.Core;

public class LocalizationTests : IClassFixture<RealTables>
{
    public LocalizationTests() => Services.ResetAll();

    /// <summary>
    /// Letters take the shape that their neighbours demand and the line is then turned round: two
    /// U+0628 become an initial FE91 and a final FE90, with the final one first. Lam and alef merge
    /// into one sign, so the five-row word of four letters gives three. Latin words, numbers,
    /// placeholders and tags keep their inner order, and tags still enclose the same text. A text
    /// without Arabic comes back untouched.
    /// </summary>
    [Theory]
    [InlineData("\u0628", "\uFE8F")]
    [InlineData("\u0628\u0628", "\uFE90\uFE91")]
    [InlineData("\u0628\u0628\u0628", "\uFE90\uFE92\uFE91")]
    [InlineData("\u0628\u0627", "\uFE8E\uFE91")]
    [InlineData("\u0633\u0644\u0627\u0645", "\uFEE1\uFEFC\uFEB3")]
    [InlineData("\u0644\u0623", "\uFEF7")]
    [InlineData("\u0627\u0628", "\uFE8F\uFE8D")]
    [InlineData("\u064A 2024 km", "km 2024 \uFEF1")]
    [InlineData("plain 1.5\r\n", "plain 1.5\r\n")]
    [InlineData("\u0628 {0:F1} km \u0628", "\uFE8F km {0:F1} \uFE8F")]
    [InlineData("<b>\u0628\u0628</b> \u0628 {0}", "{0} \uFE8F <b>\uFE90\uFE91</b>")]
    [InlineData("<#FF8800>\u0628 <i>2</i></color><sprite name=\"gas\">", "<sprite name=\"gas\"><#FF8800><i>2</i> \uFE8F</color>")]
    [InlineData("\u0628 %word% (2.5 km) 09:30", "09:30 (km 2.5) %word% \uFE8F")]
    [InlineData("\u0628: 1,450. [100%]", "[100%] .1,450 :\uFE8F")]
    [InlineData("\u0628 Fjord 340, \u0628", "\uFE8F ,Fjord 340 \uFE8F")]
    public void Arabic_is_joined_and_put_into_display_order(string text, string shown) => Assert.Equal(shown, ArabicTextFixer.Fix(text));

    /// <summary>
    /// Each line is turned round on its own when it holds Arabic, so the line break stays in place.
    /// After the full-width colon the following space is dropped, as that sign already brings its
    /// own room.
    /// </summary>
    [Theory]
    [InlineData("Week", "Week 2 <b>(Week)</b>\nWeek.")]
    [InlineData("\uFE8F", "<b>(\uFE8F)</b> 2 \uFE8F\n.\uFE8F")]
    [InlineData("国境：", "国境：2 <b>(国境：)</b>\n国境：.")]
    public void Joined_texts_stand_in_the_order_of_reading(string word, string shown) =>
        Assert.Equal(shown, Localization.Join($"{word} {2} <b>({word})</b>\n{word}."));

    /// <summary>
    /// French gets a no-break space before the colon, German gets none.
    /// </summary>
    [Theory]
    [InlineData("FR", "Suisse\u00A0: 4")]
    [InlineData("DE", "Suisse: 4")]
    public void A_colon_stands_as_the_language_has_it(string language, string shown)
    {
        Localization.instance.SetLanguage(language);
        Assert.Equal(shown, Localization.Join($"{"Suisse"}: {4}"));
    }

    [Fact]
    public void Texts_fall_back_to_english_and_then_to_their_key()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-texts").FullName;
        // The Russian text is blank and so counts as missing, which leads to the English one. "{x"
        // is never closed, so Format cannot fill the text and must hand it back with its {0}
        // instead of throwing.
        File.WriteAllText(folder + "/LocalizationData", """{"A.Key": {"en": "English", "ru": " "}, "both": {"en": "first {0} {x"}}""");
        // "both" is in each file, and the text from LocalizationData wins. The entry without a key
        // must not stop the others from loading, and the quotation marks around the Russian word
        // are removed.
        File.WriteAllText(folder + "/localization_custom", """[{"key": "both", "en": "second"}, {"en": "no key"}, {"key": "quoted", "ru": "\"Слово\"", "en": "Word"}]""");
        var texts = Localization.instance;
        texts.SetDelpoy(folder);
        texts.SetLanguage("ru");
        // The key is found although its case differs from the table's.
        Assert.Equal("English", Localization.GetText("a.KEY"));
        Assert.Equal("first {0} {x", Localization.Format("both", 5));
        Assert.Equal("Слово", Localization.GetText("quoted"));
        Assert.Equal("Not.There", Localization.GetText("Not.There"));
        Assert.Equal("default", Localization.GetText("Not.There", "default"));
    }

    /// <summary>
    /// Turkish turns i into a dotted İ, and German turns ß into SS. Turkish rules would also make
    /// QUİSTEL of the maker, but a name must keep its plain I.
    /// </summary>
    [Theory]
    [InlineData("TR", "GİT, KIŞ", "QUISTEL")]
    [InlineData("DE", "STRASSE", "QUISTEL")]
    [InlineData("EN", "ROAD", "QUISTEL")]
    public void Capitals_are_those_of_the_language_but_names_stay(string language, string road, string maker)
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-texts").FullName;
        File.WriteAllText(folder + "/LocalizationData", """{"road": {"en": "Road", "de": "Straße", "tr": "Git, kış"}, "maker": {"en": "Quistel", "de": "Quistel", "tr": "Quistel"}}""");
        Localization.instance.SetDelpoy(folder);
        Localization.instance.SetLanguage(language);
        Assert.Equal((road, maker), (Localization.GetText("road", true), Localization.GetText("maker", true)));
    }

    [Fact]
    public void A_switch_of_the_language_turns_what_is_seen_through_all_of_them()
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-texts").FullName;
        var names = string.Join(", ", LanguageCatalog.All.Select(e => $"\"{e.Code}\": \"{e.NativeName} {{0}}\""));
        // Doubled braces in an interpolated string stand for one, so the file holds one key,
        // "sign", with each language's own name followed by {0}.
        File.WriteAllText(folder + "/LocalizationData", $"{{\"sign\": {{{names}}}}}");
        var texts = Localization.instance;
        texts.Init(folder);
        // The second Init is deliberate: a switch below must still call the listener once, not
        // twice.
        texts.Init(folder);
        var changes = 0;
        texts.UpdateLanguage.Add(() => changes++);
        var sign = new SceneObject("Sign").Add<TextRenderer>();
        sign.Text = "sign";
        sign.Object.Add<LocalizationStatic3DText>();
        var label = new UiLabel { Text = "sign" };
        new SceneObject("Label").Add(label);
        label.Object.Add<LocalizationStaticText>();
        Loop.Step();
        // The first language comes again at the end, so the way back to it is tested too.
        foreach (var entry in LanguageCatalog.All.Append(LanguageCatalog.All[0]))
        {
            changes = 0;
            // The first entry may already be the current language; setting it again must then
            // cause no update.
            var isOther = SettingsData.Language.Value != entry.Language;
            SettingsData.Language.Value = entry.Language;
            Loop.Step();
            Assert.Equal(isOther ? 1 : 0, changes);
            // In a right-to-left language the number stands before the name, and the name itself
            // is in display order.
            Assert.Equal(entry.IsRightToLeft ? "7 " + ArabicTextFixer.Fix(entry.NativeName) : entry.NativeName + " 7", Localization.Format("sign", 7));
            Assert.Equal((Localization.GetText("sign"), sign.Text), (sign.Text, label.Text));
        }
        Assert.Equal(UiFonts.Body, label.Font);
        Objects.Destroy(sign.Object);
        Objects.Destroy(label.Object);
        Loop.Step();
        // Destroyed objects must have taken their listeners out of the list, which leaves just the
        // counter added above.
        Assert.Single(texts.UpdateLanguage);
        Services.ResetAll();
    }
}
