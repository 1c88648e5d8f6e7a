/*
 * Wraps a game in a temporary folder that holds both its word lists and the files of its device.
 * The constructor writes the lists and then opens the game, and KillAndReopen() replaces the game
 * while keeping the folder, so saved progress survives. Properties go through the current game or
 * the service locator on each access, because the objects behind them change on a restart. Guesses
 * and lookups block until their result is there.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>The word game with the shipped boards and a few words of its own, on a device where it can be restarted.</summary>
internal sealed class LetrixGame : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("letrix-").FullName;
    private ShippedGame _game = null!;

    public LetrixGame()
    {
        // The lists are written before Open() initializes the manager. This one is untidy on
        // purpose of use: it has a capital, a trailing space, a dash and a blank line.
        SetWords("en-US", "easy", "Apple", "rebel", "-", "crane ", "");
        SetWords("en-US", "second", "lemon", "grape");
        SetWords("fr", "easy", "pomme", "poire");
        Open();
    }

    public ShippedGame Game => _game;

    public Player Player => _game.Player;

    public LetrixManager Letrix => ServiceLocator.LetrixManager;

    public int Board => Letrix.EasyBoardEtid;

    /// <summary>The word of the day.</summary>
    public LetrixActiveBoardWord Word => Letrix.GetActiveWord(Board).Result!;

    public LetrixBoardWordState State => Letrix.TryGetBoardWordState(Word, out var state) ? state : throw new InvalidOperationException("Not begun");

    public void SetWords(string locale, string list, params string[] words)
    {
        string path = Path.Combine(_folder, LetrixManager.WordFilesRoot, locale, list + ".txt");
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllLines(path, words);
    }

    /// <summary>Kills the app without notice, as the system does, and opens it again.</summary>
    public void KillAndReopen()
    {
        // Turned off before disposal, so that closing the game cannot save what a killed app would
        // have lost.
        ServiceLocator.SimulationManager.PersistenceEnabled = false;
        var now = GameTime.Now;
        _game.Dispose();
        Open();
        // Brings the clock of the reopened game to the moment of the kill, so that the word of the
        // day stays the same.
        _game.Wait(now - GameTime.Now);
    }

    public LetrixSubmitWordResult.State Guess(string word) => Letrix.SubmitWord(Board, word, Word).Result.state;

    public void Lose()
    {
        while (Letrix.GetNumGuessesLeft(Word) > 0)
        {
            // Must be an accepted guess and not the solution, or the loop would not count down to
            // zero. BoardFinished() is left to the caller.
            Guess("vivid");
        }
    }

    public static Task LoadTexts() => (ServiceLocator.LocalizationManager = new EditorLocalizationManager()).Init();

    public void Dispose()
    {
        // The game is closed before the folder with its files is deleted.
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private void Open()
    {
        _game = new ShippedGame(Path.Combine(_folder, "device"));
        // Points the assets at the folder with the test's word lists, which has to happen before
        // Init().
        _game.App.Assets = new AssetFolder(_folder);
        ServiceLocator.LetrixManager.Init();
    }
}
