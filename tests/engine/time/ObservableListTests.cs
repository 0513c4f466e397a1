/*
 * Checks that Added and Removed report once Count has already changed, so the first item is told
 * with 1.
 */
using R3;

namespace Haulvane.Engine.Tests;

public class ObservableListTests
{
    [Fact]
    public void Tells_what_comes_and_goes()
    {
        var list = new ObservableList<string>();
        var log = "";
        using var a = list.Added.Subscribe(x => log += $"+{x}{list.Count}");
        using var b = list.Removed.Subscribe(x => log += $"-{x}{list.Count}");
        list.Add("a");
        list.Add("b");
        list.Add("c");
        Assert.True(list.Remove("b"));
        Assert.False(list.Remove("b"));
        list.Clear();
        // Clear tells its items from last to first; the failed second Remove tells nothing.
        Assert.Equal("+a1+b2+c3-b2-c1-a0", log);
    }
}
