using Studio.Game;

if (args is not [string contentFolder, string outputFolder, .. var options])
{
    Console.Error.WriteLine("Usage: ContentCompiler CONTENT-FOLDER OUTPUT-FOLDER [--no-new-ids]");
    return 2;
}

// The schema takes longest to get ready, so it begins beside everything else.
_ = Task.Run(() => EntityTemplate.Descriptor);
using var turn = await TakeTurn(Path.Combine(outputFolder, "lock"));
using var app = new GameApp();
var problems = await ContentBuild.Run(Path.GetFullPath(contentFolder), Path.GetFullPath(outputFolder), options.Contains("--no-new-ids"), Console.WriteLine);
foreach (var problem in problems)
{
    Console.Error.WriteLine(problem);
}

// The build runs this again as long as there is something to tell.
string stamp = Path.Combine(outputFolder, "compiled");
if (problems.Count == 0)
{
    File.WriteAllText(stamp, "");
}
else
{
    File.Delete(stamp);
}

return problems.Any(problem => !problem.IsWarning) ? 1 : 0;

// Two builds at once, such as an editor's and a terminal's, would write the same files.
static async Task<FileStream> TakeTurn(string file)
{
    Directory.CreateDirectory(Path.GetDirectoryName(file)!);
    for (int tries = 0; ; tries++)
    {
        try
        {
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException) when (tries < 600)
        {
            await Task.Delay(100);
        }
    }
}
