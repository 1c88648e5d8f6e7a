using Studio.Game;

if (args is not [string contentFolder, string outputFolder, .. var options])
{
    Console.Error.WriteLine("Usage: ContentCompiler CONTENT-FOLDER OUTPUT-FOLDER [--no-new-ids]");
    return 2;
}

// Loading the schema takes longest, so it starts in parallel with everything else.
_ = Task.Run(() => EntityTemplate.Descriptor);
using var turn = await TakeTurn(Path.Combine(outputFolder, "lock"));
using var app = new GameApp();
var problems = await ContentBuild.Run(Path.GetFullPath(contentFolder), Path.GetFullPath(outputFolder), options.Contains("--no-new-ids"), Console.WriteLine);
foreach (var problem in problems)
{
    Console.Error.WriteLine(problem);
}

// Without this stamp, the build runs the compiler again. That repeats the problems until they are fixed.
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

// Prevents two builds, such as those of an editor and a terminal, from writing the same files at once.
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
