/*
 * Checks how log messages reach their subscribers, and how a language code is taken from a locale
 * name.
 */
namespace Haulvane.Engine.Tests;

public sealed class LogTests : EngineTest
{
    [Fact]
    public void Whoever_logs_while_being_told_is_not_told_of_that_and_all_others_are()
    {
        var (first, second) = (new List<string>(), new List<string>());
        PlatformLog.Written += (message, _, _) => { first.Add(message); PlatformLog.Info("heard " + message); };
        PlatformLog.Written += (_, _, _) => throw new InvalidOperationException("bad subscriber");
        PlatformLog.Written += (message, _, _) => second.Add(message);
        PlatformLog.Info("line");
        Assert.Equal(["line"], first);
        // The first subscriber logs while it handles "line", so the second hears that inner
        // message before the outer one. The subscriber that throws between them must not cut it
        // off.
        Assert.Equal(["heard line", "line"], second);
    }

    [Theory]
    [InlineData("de_CH.UTF-8", "de")]
    [InlineData("pt-BR", "pt")]
    [InlineData("C.UTF-8", null)]
    [InlineData("POSIX", null)]
    public void A_locale_names_its_language(string locale, string? language) => Assert.Equal(language, SystemLanguage.CodeOf(locale));
}
