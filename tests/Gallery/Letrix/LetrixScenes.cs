using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class LetrixScenes
{
    /// <summary>A guess has been made, a letter is known by a power-up, and the next guess is refused.</summary>
    public static async Task Game()
    {
        await OpenScreen("");
        await Touch.Type("crane");
        await Touch.Click("EnterKey");
        await Touch.Wait(2);
        await Touch.Click("HighlightButton");
        await Touch.Type("xxxxx");
        await Touch.Click("EnterKey");
        await Touch.Wait(0.3);
    }

    /// <summary>The widest keyboard.</summary>
    public static Task GameInGerman() => OpenScreen("de");

    public static async Task GameWon()
    {
        var word = await OpenScreen("");
        await Touch.Type(word.word);
        await Touch.Click("EnterKey");
        await Touch.Wait(3.5);
    }

    /// <summary>Two guesses have been judged, the third is being typed, and one letter was shown.</summary>
    public static async Task Board()
    {
        var board = await Open(6);
        board.SetLetter("m");
        board.SetLetter("a");
        await Touch.Wait(0.5);
    }

    /// <summary>A finger holds a key that offers accents, over keys that tell what is known.</summary>
    public static async Task Keyboard()
    {
        await Open(6);
        var keyboard = EngineApp.Current.Scene.Roots.Select(root => root.GetComponentInChildren<LetrixGameKeyboard>()).First(found => found is not null)!;
        keyboard.Init(null, null, null);
        keyboard.UpdateLetterStates(new Dictionary<string, LetrixLetterState> { ["m"] = LetrixLetterState.Correct, ["e"] = LetrixLetterState.InWord, ["y"] = LetrixLetterState.NotUsed, ["é"] = LetrixLetterState.Correct });
        keyboard.SetEnterEnabled(true);
        await Touch.Wait(0.2);
        await Touch.Hold("KeyE");
    }

    /// <summary>The board is won after one more guess was bought: its first row has been scrolled away.</summary>
    public static async Task Found()
    {
        var board = await Open(2);
        board.AddExtraGuess(animateIn: true);
        await Touch.Wait(1);
        board.SetWord("lemon", new LetrixManager().GetLetterStates("lemon", "lemon"), isCorrect: true, lockInCorrectLetters: false, animate: true).WrapErrors();
        await Touch.Wait(1.9);
    }

    private static async Task<LetrixGameBoard> Open(int guesses)
    {
        var root = EngineApp.Current.Layouts.Create("UI/Sample/Letrix")!;
        var board = root.GetComponentInChildren<LetrixGameBoard>()!;
        board.Setup(new() { WordLen = 5, Guesses = guesses }, new() { word = "lemon" });
        foreach (string guess in new[] { "money", "melon" })
        {
            await board.SetWord(guess, new LetrixManager().GetLetterStates(guess, "lemon"), false, false, animate: false);
        }

        await board.SetLetterLocked(4, animate: false);
        await board.DoIntroAnimation(0);
        return board;
    }

    private static async Task<LetrixActiveBoardWord> OpenScreen(string locale)
    {
        ServiceLocator.DawgManager = new DAWGManager();
        var letrix = ServiceLocator.LetrixManager = new LetrixManager { OverrideLocale = locale };
        var screen = EngineApp.Current.Layouts.Create<LetrixGameScreen>("UI/Letrix/LetrixGameScreen", ServiceLocator.UI.SceneCanvas);
        screen.Init(null!, MainScene.LetrixGameViewId);
        await screen.Setup(new LetrixGameScreen.Args { gameBoardEtid = letrix.EasyBoardEtid });
        screen.OnShowing(back: false);
        screen.OnShown(back: false);
        await Touch.Wait(1);
        return (await letrix.GetActiveWord(letrix.EasyBoardEtid))!;
    }
}
