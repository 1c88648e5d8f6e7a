using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

public static class LetrixScenes
{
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
}
