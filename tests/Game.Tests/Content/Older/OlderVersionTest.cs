/*
 * Opens packed content and a player record of an older version in the current game and checks that
 * both still work. Read unpacks them from the resources of the test assembly, and the constructor
 * writes the content to a temporary file, because the content manager opens a path. ScreenGame
 * runs the game, and code that touches its state goes through _game.Do.
 */
using System.IO.Compression;
using System.Text;
using System.Text.RegularExpressions;
using Google.Protobuf;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>
/// Players don't all update at the same time, so this version must cope with the content and player records of an older one. All versions share the
/// content, so the layouts that it names must have the same paths in older games.
/// </summary>
public sealed partial class OlderVersionTest : IDisposable
{
    private readonly ScreenGame _game = new();
    private readonly string _content = Path.GetTempFileName();

    public OlderVersionTest() => File.WriteAllBytes(_content, Read("content"));

    private static EntityTemplateManager Content => (EntityTemplateManager)ServiceLocator.GlobalEntityTemplateManager;

    public void Dispose()
    {
        _game.Dispose();
        File.Delete(_content);
    }

    [Fact]
    public void Layout_paths_stay_valid_for_older_and_newer_versions_of_the_game()
    {
        // The current paths must be collected before Open replaces the content that FindLayouts
        // reads.
        var now = FindLayouts();
        _game.Do(() => Content.Open(_content));
        var before = FindLayouts().ToLookup(NameOf);
        // Layouts are matched by the name after the last slash. A layout is listed only if the
        // older content has that name but not at this path, for example "UI/B/Card" where it was
        // "UI/A/Card". New names are ignored.
        Assert.Equal([], now.Where(path => before[NameOf(path)].Any() && !before[NameOf(path)].Contains(path)));

        // Layouts of announcements may be removed.
        Assert.Equal([], before.SelectMany(paths => paths).Where(path => !path.StartsWith("UI/Lobby/NewFeatures/", StringComparison.Ordinal) && _game.Do(() => ServiceLocator.AssetManager.LoadAsset<Engine.SceneObject>(path).Result is null)));

        // The older content is still open here, so the screen is built from its layout paths.
        _game.Open(WinStreakScenes.Prize);
        Assert.NotEmpty(_game.FindAll<WinStreakLadderRewardUI>());
        Assert.Empty(_game.Errors);

        static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];
    }

    [Fact]
    public void The_win_streak_ladder_still_works_if_its_reward_images_are_missing()
    {
        // Points the rewards at a path without a layout. The levels must still appear, and the
        // button must still close the ladder.
        foreach (var reward in ET.Get(KnownETs.FeatureWinStreakLadder)!.Components.WinStreakLadder.StreakRewards)
        {
            reward.DisplayAsset.Path = "UI/WinStreakLadder/OfTomorrow";
        }

        var closed = _game.Open(WinStreakScenes.Prize);
        Assert.NotEmpty(_game.FindAll<WinStreakLadderLevelUI>());
        _game.Tap("ContinueButton");
        _game.WaitUntil(() => _game.Top is null, 10, "The ladder stays without a way on");
    }

    [Fact]
    public void A_player_record_from_an_older_version_can_still_be_played()
    {
        // Records are saved with their field names, so none of these may be renamed.
        var player = JsonParser.Default.Parse<Player>(Encoding.UTF8.GetString(Read("player")));
        // The record needs Init with the content before it becomes the current player, and the
        // experiments are set up last.
        _game.Do(() =>
        {
            player.Init(Content, GameTime.Now);
            GameState.Player = player;
            player.InitializeExperiments();
        });
        // Single also checks the record itself, which must hold exactly one turn with six dice.
        var (id, turn) = player.PlayerTurnStates.Single(state => state.Value.Dice.Count == 6);
        _game.Do(() =>
        {
            // These values are stored in the older record, so a field that is no longer read would
            // change them.
            Assert.Equal((108, 2), (player.GetGems(GameTime.Now), player.PlayerLevel));
            Assert.Equal(1000, turn.GetOutcome([1, 1, 1]).Score);
            Assert.Equal(id, ServiceLocator.Zomper.GetMatch(id)!.UniqueId);
        });
        // Submits the 1000 points computed above, which must arrive as the player's score in the
        // saved match.
        Assert.True(_game.Do(() => MatchLocalSubmitTurnCommand.Create(id, 1000, botSubmit: false, []).MatchLocalSubmitTurn.Run(player, GameTime.Now)).Successful);
        Assert.Equal(1000, player.LocalMatches[id].GameState.MyPlayer!.Score);
        Assert.Empty(_game.Errors);
    }

    private static byte[] Read(string name)
    {
        // An unknown resource name gives a null stream, which makes this constructor throw.
        using var packed = new GZipStream(typeof(OlderVersionTest).Assembly.GetManifestResourceStream(name)!, CompressionMode.Decompress);
        using var bytes = new MemoryStream();
        packed.CopyTo(bytes);
        return bytes.ToArray();
    }

    /// <summary>Returns the paths of all layouts that the content refers to.</summary>
    private List<string> FindLayouts() => _game.Do(() => Enum.GetValues<EntityTag>()
        .SelectMany(tag => Content.GetEntityTemplatesByTag(tag, includeAbstract: true)).Distinct()
        .SelectMany(template => LayoutPath().Matches(template.ToString()).Select(match => match.Groups[1].Value)).Distinct().ToList());

    /// <summary>
    /// Finds quoted paths in the text form of a template. The group leaves out the quotes, so
    /// "UI/Lobby/Card" in quotes yields the bare path.
    /// </summary>
    [GeneratedRegex("\"(UI/[^\"]+)\"")]
    private static partial Regex LayoutPath();
}
