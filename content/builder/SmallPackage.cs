namespace Haulvane.Content;

/// <summary>Packs a few things and all tables into a folder of their own, for tests and stages.</summary>
public static class SmallPackage
{
    public static string Make(IEnumerable<ContentItem> items)
    {
        var folder = Directory.CreateTempSubdirectory("haulvane-package-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
        var packaging = new Packaging(ContentFolder.Path, folder) { Items = items, TableSources = ContentPlan.TableSources };
        if (!packaging.Run()) throw new InvalidDataException(string.Join('\n', packaging.Problems));
        return folder;
    }
}
