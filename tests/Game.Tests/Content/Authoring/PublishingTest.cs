/*
 * Builds a content project and checks both ends of publishing: the game's own managers can load
 * the output, and published file names change only when their content does. Build returns the
 * faults it found, so an empty result means success. The Network folder of the output is served
 * through a fake web server, while the Resources folder is read as the game's bundled assets.
 */
using Studio.Engine;
using Studio.Services.Discovery;

namespace Studio.Game.Tests;

public sealed class PublishingTest : IDisposable
{
    private readonly ContentProject _project = new();

    public void Dispose() => _project.Dispose();

    [Fact]
    public async Task The_game_loads_the_published_content_and_texts()
    {
        // The English text contains a second equals sign, which must stay part of the value.
        _project.Write("Texts/en-US/General.txt", "hello=Hello {name} = 1\nbye=Bye")
            .Write("Texts/fr/General.txt", "hello=Bonjour {name}\nbye=Salut")
            .Write("Texts/fr/Resources.txt", "e_resource_gems=Pièce\ne_resource_gems_plural=Pièces");
        Assert.Empty(await _project.Build());

        using var game = new GameApp();
        var web = new ContentWeb();
        string network = Path.Combine(_project.Output, "Network");
        foreach (string file in Directory.GetFiles(network, "*", SearchOption.AllDirectories))
        {
            // Turns the path on disk into the path of a web request, which needs forward slashes
            // on Windows too.
            web.Files["/" + Path.GetRelativePath(network, file).Replace('\\', '/')] = File.ReadAllBytes(file);
        }

        string version = File.ReadAllText(Directory.GetFiles(network, "version.txt", SearchOption.AllDirectories).Single());
        // The version has to be in the configuration before the manifest is initialized, because
        // Init receives this object.
        web.Configuration.Android = new ApplicationConfiguration { DefaultManifestVersion = version };
        Assert.True(await ServiceLocator.Manifest.Init(web.Configuration, ApplicationVersion.Parse("1.0.0")));

        var templates = new EntityTemplateManager();
        Assert.True(await templates.Init(game.DataFolder));
        // The test adds no template itself, so the maximum of 9 comes from what ContentProject
        // supplies.
        Assert.Equal(9, templates.GetEntityTemplateById(KnownETs.Gems)!.Components.Resource.MaxValue);

        game.Assets = new AssetFolder(ContentPublisher.GetResources(_project.Output));
        // The locale is chosen before the localization manager starts, so that it loads French
        // instead of English.
        ServiceLocator.Preferences = new PlayerPreferencesManager { Locale = "fr" };
        var texts = new LocalizationManager();
        await texts.EarlyInit(game.DataFolder);
        Assert.True(await texts.Init());
        Assert.Equal("fr", texts.LoadedLocSet!.Locale);
        Assert.Equal(["en-US", "fr"], texts.GetSupportedLocales());
        Assert.Equal("Bonjour Ann", texts.Localize(LocalizationSheet.General, "hello", new Dictionary<string, string> { ["name"] = "Ann" }));
        Assert.Equal("Salut", texts.Localize(LocalizationSheet.General, "bye"));
        Assert.Equal("hello=Hello {name} = 1\nbye=Bye\n", File.ReadAllText(Path.Combine(_project.Output, "Resources", "Localization", "General.txt")));
    }

    [Fact]
    public async Task Only_changed_content_is_published_under_a_new_version()
    {
        string[] first = await Publish();
        // Building again without a change must give the same file names.
        Assert.Equal(first, await Publish());

        _project.Write("Texts/en-US/General.txt", "new=New");
        string[] second = await Publish();
        Assert.Equal(first.Where(IsGameData), second.Where(IsGameData));
        // Every published name outside the game data must have been replaced, so no changed file
        // reuses an old name.
        Assert.DoesNotContain(first, file => !IsGameData(file) && second.Contains(file));

        static bool IsGameData(string file) => file.StartsWith("GameData", StringComparison.Ordinal);
    }

    /// <summary>
    /// Builds the project and returns the sorted names of the published files that contain a dash,
    /// which leaves out version.txt. Sorting matters because GetFiles guarantees no order and the
    /// callers compare whole arrays.
    /// </summary>
    private async Task<string[]> Publish()
    {
        Assert.Empty(await _project.Build());
        return [.. Directory.GetFiles(Path.Combine(_project.Output, "Network"), "*-*", SearchOption.AllDirectories).Select(Path.GetFileName).Order()!];
    }
}
