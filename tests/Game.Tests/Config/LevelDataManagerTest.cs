/*
 * Checks that LevelDataManager downloads word levels, keeps them in files and fetches the coming
 * ones ahead of time. The game holds a chain of four levels, and a fake web server answers any
 * request with the current value of _answer. The constructor first loads the environment and sets
 * the CDN address, from which the download addresses are built, then installs the request manager
 * and initializes the level manager.
 */
using System.Net;

namespace Studio.Game.Tests;

public sealed class LevelDataManagerTest : IDisposable
{
    private readonly PlayerGame _game = new([.. Enumerable.Range(1, 4).Select(Level)]);
    private readonly LevelDataManager _levels = new();
    /// <summary>
    /// The fake server reads this field at each request, so a test can change the answer midway.
    /// </summary>
    private string _answer = """{"word": "dice"}""";

    public LevelDataManagerTest()
    {
        Environment.Load();
        Environment.Current.Configuration = new() { CdnUrl = "cdn.test" };
        Web = new FakeWeb(_ => new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(_answer) });
        ServiceLocator.Requests = new HttpRequestManager(Web);
        // The 3 becomes part of the cached file's name, as in WordLevelData_a_3.json.
        _levels.Init(3);
    }

    private FakeWeb Web { get; }

    public void Dispose() => _game.Dispose();

    [Fact]
    public async Task A_word_level_is_downloaded_once_unless_its_cached_file_is_damaged()
    {
        // LoadLevelImmediate returns null here because nothing is cached yet. The first
        // asynchronous call downloads the level and the second reads the file, which leaves a
        // single request.
        Assert.Null(_levels.LoadLevelImmediate("a"));
        Assert.Equal("dice", (await _levels.LoadLevelAsync("a"))!.Word);
        Assert.Equal("dice", (await _levels.LoadLevelAsync("a"))!.Word);
        Assert.StartsWith("GET https://cdn.test/Assets/prod/android/LevelData/LevelData/RevisedSet/WordLevelData_a.json?", Assert.Single(Web.Requests));

        // A lone brace isn't valid JSON, so the cached file can't be used and a second request
        // replaces it.
        File.WriteAllText(Path.Combine(GameApp.Current.DataFolder, "WordLevelData_a_3.json"), "{");
        Assert.Equal("dice", (await _levels.LoadLevelAsync("a"))!.Word);
        Assert.Equal(2, Web.Requests.Count);

        // An answer that isn't a level yields null and must not be cached, or later calls would
        // find the bad file.
        _answer = "<html>";
        Assert.Null(await _levels.LoadLevelAsync("b"));
        Assert.False(_levels.HasLevelCached("b"));
    }

    [Fact]
    public void The_next_word_levels_are_downloaded_in_advance()
    {
        // Level 1 was attempted last, so the chain continues with 2, 3 and 4 and ends there, since
        // level 4 names 0 as its successor. The queued daily puzzle comes before them.
        _game.Player.LastLevelAttempted = 1;
        _game.Player.DailyPuzzleQueueRevised.Add("daily");
        // Downloads progress over several updates, so the loop runs 30 of them, covering 7.5
        // seconds of game time.
        for (int i = 0; i < 30; i++)
        {
            _levels.Update();
            GameApp.Current.Advance(0.25);
        }

        Assert.Equal(["daily", "level2", "level3", "level4"], Web.Requests.Select(r => r.Split("WordLevelData_")[1].Split(".json")[0]));
        Assert.True(_levels.HasLevelCached("level4"));
    }

    /// <summary>Returns one of a chain of levels. The last one has no successor.</summary>
    private static (string, EntityTemplate) Level(int id) => ("e_level" + id, new EntityTemplate
    {
        EntityTemplateId = id,
        Components = new ComponentSet
        {
            Derived = new DerivedComponent { NextWordLevelId = id < 4 ? id + 1 : 0 },
            WordLevelReference = new WordLevelReferenceComponent { ReferencedLevelId = "level" + id },
        },
    });
}
