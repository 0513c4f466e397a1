using Haulvane.Content;

var repository = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, "../../../.."));
TablePacker.Write(Path.Combine(repository, "content"), Path.Combine(repository, "packaged", "deploys"));
return 0;
