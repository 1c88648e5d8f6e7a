/*
 * Sets up gallery scenes for the word levels, for a stage's details and for the bonus word and
 * powerup dialogs. Scenes that need progress call Complete and Begin, which run real game
 * commands, and then show a dialog over the lobby. The board files must be in the data folder
 * before a level is begun, so Complete and Open both start with GetBoards, while Begin relies on
 * its caller for that. The dialogs at the end need no progress and are shown straight away with
 * fixed arguments.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The word levels, which are only available to developers.</summary>
public static class WordLevelScenes
{
    public static void WordLevels() => Open();

    /// <summary>Half of the second level is solved, and a bonus word has been found.</summary>
    public static async Task WordLevelUnderWay()
    {
        // Complete also copies the boards, so it has to run before Begin, which doesn't copy them.
        await Complete(1);
        await Begin(2);
        Open();
        await Touch.Wait(0.6);
        foreach (string button in new[] { "LayoutButton", "WordButton", "LetterButton", "BonusWordButton", "WordButton" })
        {
            await Touch.Click(button);
            await Touch.Wait(0.4);
        }
    }

    public static async Task WordLevelCompleted()
    {
        await Complete(1);
        await Begin(2);
        Open();
        await Touch.Wait(0.6);
        await Touch.Click("CompleteButton");
        await Touch.Wait(0.7);
    }

    public static async Task WordStageDone()
    {
        await Complete(1, 2, 3, 4, 5, 6);
        Open();
    }

    /// <summary>Developers can start every level.</summary>
    public static async Task WordStage()
    {
        GetBoards();
        BecomeDeveloper();
        SampleGame.OverLobby(() => StageDetailsDialog.Display(Stage(2)).WrapErrors());
        await Touch.Wait(0.5);
    }

    /// <summary>Other players would have to complete one level after the other.</summary>
    public static async Task WordStageLocked()
    {
        // BecomeDeveloper is left out on purpose of the scene: with only level 1 completed, the
        // settings alone must not unlock the others.
        await Complete(1);
        SampleGame.OverLobby(() => StageDetailsDialog.Display(Stage(1)).WrapErrors());
        await Touch.Wait(0.5);
    }

    public static void BonusWords() => SampleGame.OverLobby(() => BonusWordsDialog.Display(["ore", "roes", "cores", "orc"]).WrapErrors());

    /// <summary>
    /// The two letters keep all 40 words distinct: 0 gives "wordaa", 25 gives "wordza", 26 gives
    /// "wordab" and 39 gives "wordnb".
    /// </summary>
    public static void BonusWordsMany() =>
        SampleGame.OverLobby(() => BonusWordsDialog.Display([.. Enumerable.Range(0, 40).Select(number => "word" + (char)('a' + number % 26) + (char)('a' + number / 26))]).WrapErrors());

    public static void BonusWordsNone() => SampleGame.OverLobby(() => BonusWordsDialog.Display([]).WrapErrors());

    public static void ExtraLetter() => SampleGame.OverLobby(() => ExtraLetterPowerupDialog.Display().WrapErrors());

    public static void UndoTurnForGems() => SampleGame.OverLobby(() => UndoPowerupDialog.Display(forceFree: false, 20).WrapErrors());

    public static void UndoTurnForFree() => SampleGame.OverLobby(() => UndoPowerupDialog.Display(forceFree: true, 20).WrapErrors());

    private static EntityTemplate Stage(int number) => ET.Get(ET.IdOf(WordStageComponent.IdToEtid(number)))!;

    private static EntityTemplate Level(int number) => ET.Get(ET.IdOf(WordLevelReferenceComponent.WordLevelToName(number)))!;

    private static void Open()
    {
        GetBoards();
        BecomeDeveloper();
        SampleGame.SignIn();
        SampleGame.OverLobby(() => WordLevelsDialog.Display());
    }

    private static Task Begin(int level) => BeginLevelCommand.CreateProgression(Level(level)).Enqueue();

    /// <summary>
    /// Each level is begun before it is completed, and each command is awaited, so the levels are
    /// finished strictly in the given order.
    /// </summary>
    private static async Task Complete(params int[] levels)
    {
        GetBoards();
        foreach (int level in levels)
        {
            await Begin(level);
            await AdminCommand.CompleteWordLevel(Level(level).EntityTemplateId).Enqueue();
        }
    }

    /// <summary>
    /// The settings are replaced by a copy that differs in one value, and they stay that way after
    /// the scene has opened.
    /// </summary>
    private static void BecomeDeveloper() => GameApp.Current.Settings = GameApp.Current.Settings with { IsReleaseBuild = false };

    /// <summary>Copies the published boards to the folder for downloaded ones.</summary>
    private static void GetBoards()
    {
        // Boards from all subfolders end up in one folder, so two files with the same name would
        // overwrite each other.
        foreach (string board in Directory.EnumerateFiles(CompiledContent.NetworkFolder, "WordLevelData_*.json", SearchOption.AllDirectories))
        {
            // WordLevelData_7.json becomes WordLevelData_7_0.json. Overwriting lets several scenes
            // copy the same boards, and lets Open do it again after Complete.
            File.Copy(board, Path.Combine(GameApp.Current.DataFolder, Path.GetFileNameWithoutExtension(board) + "_0.json"), overwrite: true);
        }
    }
}
