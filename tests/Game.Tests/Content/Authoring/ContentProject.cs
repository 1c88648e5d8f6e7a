using System.Globalization;
using Google.Protobuf;

namespace Studio.Game.Tests;

/// <summary>A folder of authored content, and a game to compile it in.</summary>
internal sealed class ContentProject : IDisposable
{
    public ContentProject()
    {
        Write("ids.txt", "e_resource_gems\t97070\n");
        Write("Texts/en-US/Resources.txt", "e_resource_gems=Coin\ne_resource_gems_plural=Coins\n");
        Add("e_resource_gems", "\"tags\": [\"Resource\"], \"components\": { \"resource\": { \"max_value\": 9 } }");
    }

    public GameApp App { get; } = new();

    /// <summary>Messages of the last build.</summary>
    public List<string> Told { get; } = [];

    public string Folder => Path.Combine(App.DataFolder, "content");

    public string Output => Path.Combine(App.DataFolder, "compiled");

    public string Ids => File.ReadAllText(Path.Combine(Folder, "ids.txt"));

    public ContentProject Write(string file, string text)
    {
        string path = Path.Combine(Folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return this;
    }

    /// <summary>Writes a template to a file with its name. <paramref name="rest"/> is the JSON that follows the id.</summary>
    public ContentProject Add(string name, string rest) => Write(name + ".json", $"{{\n\"entityTemplateId\": \"{name}\",\n{rest}\n}}");

    /// <summary>Returns the problems found, as "file(line): rule: text".</summary>
    public async Task<string[]> Build(bool isTableClosed = false)
    {
        Told.Clear();
        var problems = await ContentBuild.Run(Folder, Output, isTableClosed, Told.Add);
        return [.. problems.Select(p => string.Create(CultureInfo.InvariantCulture, $"{Path.GetRelativePath(Folder, p.File)}({p.Line}): {p.Rule}: {p.Text}"))];
    }

    /// <summary>Returns the compiled library, which must not have any problems.</summary>
    public async Task<ContentSet> Compile()
    {
        Assert.Empty(await Build());
        using var archive = new SolidFile(Directory.GetFiles(Output, "GameData-*", SearchOption.AllDirectories).Single());
        var library = new ContentSet { Index = EntityTemplateIndex.Parser.ParseFrom(archive.GlobalMeta) };
        foreach (int id in library.Index.EntityIdToName.Keys)
        {
            library.EntityTemplates[id] = EntityTemplate.Parser.ParseFrom(archive.Get(id)!.Contents);
        }

        library.Index.Init();
        return library;
    }

    /// <summary>Compiles the project, and returns a template as JSON without its id, parent and derived component.</summary>
    public async Task<string> CompileTemplate(string name)
    {
        var library = await Compile();
        var template = library.EntityTemplates[library.Index.GetEntityTemplateId(name)];
        return JsonFormatter.Default.Format(template.Components);
    }

    public void Dispose() => App.Dispose();
}
