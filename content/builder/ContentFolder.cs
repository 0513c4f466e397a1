namespace Haulvane.Content;

/// <summary>Where the sources of content lie: "content" in the repository that this program was built from.</summary>
internal static class ContentFolder
{
    public static string Path { get; } = Find();

    private static string Find()
    {
        for (var d = new DirectoryInfo(AppContext.BaseDirectory); d != null; d = d.Parent)
            if (File.Exists(System.IO.Path.Combine(d.FullName, "content", "Haulvane.Content.csproj"))) return System.IO.Path.Combine(d.FullName, "content");
        throw new DirectoryNotFoundException("Content is made from within a checkout of the repository.");
    }
}
