/*
 * Keeps the boards as JSON files on the device and fetches missing ones over the network. Init
 * must run first, because the version it stores is part of each file name and the base address is
 * part of each download. Update starts a background walk along the chain of levels whenever the
 * last attempted level differs from the previous starting point. Loading on demand and prefetching
 * share Download, which writes a board to the device once it has been parsed.
 */
namespace Studio.Game;

/// <summary>Stores the boards of word levels on the device, and downloads those that the player will reach next.</summary>
public sealed class LevelDataManager : ILevelDataManager
{
    /// <summary>Where the boards are published, below the other content. The manifest has their version under this name.</summary>
    public const string Folder = "LevelData";

    /// <summary>
    /// Not a cap, since the walk goes on beyond it. It only decides whether a failed download ends
    /// the walk.
    /// </summary>
    private const int PrefetchGoal = 500;
    /// <summary>
    /// Pauses in milliseconds between the steps of the walk, shorter when nothing had to be
    /// downloaded.
    /// </summary>
    private const int WaitAfterDownload = 500;
    private const int WaitAfterCached = 100;
    private static readonly Logger _log = Logger.For<LevelDataManager>();
    private string _baseUrl = "";
    private int _levelDataVersion;
    /// <summary>
    /// Starts at 0, so a player whose last attempted level is 0 triggers no walk.
    /// </summary>
    private int _lastLevelPrefetchedFrom;
    private bool _isPrefetching;

    /// <summary>A version that changes with the published boards. 0 if there are none.</summary>
    public static int PublishedVersion =>
        ServiceLocator.Manifest.GetRequiredVersion(Folder) is { } version ? ApplicationVersion.Parse(version).BuildVersion : 0;

    /// <summary>The folder of the published boards, relative to the other content.</summary>
    public static string PublishedFolder => $"{Folder}/{Folder}/{Environment.LevelDataSet}/";

    public Task<bool> Init(int levelDataVersion)
    {
        _levelDataVersion = levelDataVersion;
        _baseUrl = Environment.Current.AssetPath + PublishedFolder;
        return Task.FromResult(true);
    }

    public bool HasLevelCached(string levelId) => File.Exists(CachedFile(levelId));

    /// <summary>
    /// Null means either that the file is absent or that it couldn't be parsed.
    /// </summary>
    public WordLevelComponent? LoadLevelImmediate(string levelId) =>
        HasLevelCached(levelId) ? Parse(File.ReadAllText(CachedFile(levelId)), $"Caught exception loading level {levelId} -") : null;

    /// <summary>
    /// A cached file that can't be parsed also leads to a download, which then replaces it.
    /// </summary>
    public async Task<WordLevelComponent?> LoadLevelAsync(string levelId) =>
        LoadLevelImmediate(levelId) ?? await Download(levelId);

    public void Update()
    {
        if (!_isPrefetching && GameState.Player is { } player && player.LastLevelAttempted != _lastLevelPrefetchedFrom)
        {
            // Not awaited, so frames go on. Both fields checked above are set before the method
            // first waits, so the next frame can't start a second walk.
            BeginLevelPrefetch(player, player.LastLevelAttempted).WrapErrors();
        }
    }

    /// <summary>
    /// Follows the chain of levels, and downloads their boards. At the end of the chain, <c>_isPrefetching</c> stays true, because there is nothing
    /// more to download in this run.
    /// </summary>
    private async Task BeginLevelPrefetch(Player player, int level)
    {
        _log.Info($"Begin prefetch from {level}");
        _lastLevelPrefetchedFrom = level;
        _isPrefetching = true;
        int prefetched = 0;
        var current = player.GetEntityTemplateById(level);
        // Each step takes one daily puzzle from the queue, while there are any, and then the next
        // level. The board of the starting level itself isn't requested, and the results of daily
        // puzzles aren't counted.
        for (int puzzle = 0; current is not null; puzzle++)
        {
            if (puzzle < player.DailyPuzzleQueueRevised.Count)
            {
                await Prefetch(player.DailyPuzzleQueueRevised[puzzle]);
            }

            int next = current.Components?.Derived?.NextWordLevelId ?? 0;
            if (next < 1)
            {
                return;
            }

            current = player.GetEntityTemplateById(next);
            if (current?.Components?.WordLevelReference is not { } reference)
            {
                break;
            }

            // Boards already on the device count too. With 499 successes a failure is passed over
            // and the walk goes on to the next level; with 500 or more it ends the walk and clears
            // the flag, so that a newly attempted level can start another.
            if (await Prefetch(reference.ReferencedLevelId))
            {
                prefetched++;
            }
            else if (prefetched >= PrefetchGoal)
            {
                _log.Error($"Prefetch succeeded up to {PrefetchGoal}");
                _isPrefetching = false;
                return;
            }
        }

        _log.Error($"Failed to get currently entity level to prefetch ({level}). Prefetch will stop for this session");
    }

    private async Task<bool> Prefetch(string levelId)
    {
        // Remembered before the download, which creates the file. Asking again afterwards would
        // choose the short pause every time.
        bool isCached = HasLevelCached(levelId);
        if (!isCached && await Download(levelId) is null)
        {
            return false;
        }

        await GameApp.Current.Waits.Milliseconds(isCached ? WaitAfterCached : WaitAfterDownload);
        return true;
    }

    private async Task<WordLevelComponent?> Download(string levelId)
    {
        string url = $"{_baseUrl}{WordLevelComponent.WordLevelToName(levelId)}.json";
        var answer = await ServiceLocator.Requests.Get(url, cacheBust: true, retry: true);
        if (!answer.Success)
        {
            _log.Error($"Failed to load level {levelId} from {url}");
            return null;
        }

        var level = Parse(answer.RawText, $"Caught error loading level data {url}");
        if (level is not null)
        {
            // Written only after parsing succeeded, so a malformed answer never becomes a cached
            // board.
            GameFile.WriteWhole(CachedFile(levelId), answer.Bytes);
        }

        return level;
    }

    private static WordLevelComponent? Parse(string? text, string complaint)
    {
        // The listed exceptions, which cover malformed JSON and a null text, become a logged null.
        // Others reach the caller.
        try
        {
            return WordLevelComponent.Parser.ParseJson(text);
        }
        catch (Exception e) when (e is IOException or InvalidOperationException or FormatException or ArgumentException)
        {
            _log.Error($"{complaint} {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// With the version in the name, boards stored under another version aren't found and are
    /// downloaded anew.
    /// </summary>
    private string CachedFile(string levelId) =>
        Path.Combine(GameApp.Current.DataFolder, $"{WordLevelComponent.WordLevelToName(levelId)}_{_levelDataVersion}.json");
}
