namespace Haulvane.Game.Data;

/// <summary>The manifest of a deploy: each table with its digest.</summary>
public sealed class DataScheme(string json)
{
    public TableData[] tables = JsonHelper.FromJson<TableData>(json);

    public string[] GetAllFileName() => [.. tables.Select(t => t.name)];

    public sealed class TableData
    {
        public string name = "";
        public double time;

        /// <summary>MD5 in lower-case hexadecimal digits.</summary>
        public string crc = "";
    }
}

public sealed class KeyValue
{
    public string key = "";
    public string value = "";
}

public sealed class JsonKeyValue
{
    public string Key = "";
    public string Value = "";
}
