/*
 * Checks that only web addresses reach the browser. The static Links.Browser is replaced by a
 * recorder, so no page really opens, and Dispose puts the former one back for other tests.
 */
namespace Haulvane.Engine.Tests;

public sealed class LinkTests : IDisposable
{
    private readonly Action<Uri> before = Links.Browser;

    public void Dispose() => Links.Browser = before;

    [Theory]
    [InlineData("https://example.org/a b?c=ё", true)]
    [InlineData("http://example.org", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("/usr/bin/env", false)]
    [InlineData("www.example.org", false)]
    [InlineData("", false)]
    public void OnlyPagesAreOpened(string address, bool opens)
    {
        Uri? shown = null;
        Links.Browser = page => shown = page;
        Assert.Equal(opens, Platform.OpenLink(address));
        Assert.Equal(opens, shown != null);
    }
}
