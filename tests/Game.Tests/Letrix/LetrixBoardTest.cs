/*
 * Plays the board and its on-screen keyboard in a running game whose word is "lemon". Open()
 * creates the layout, sets up a row of five letters and hands back both components. The first test
 * calls the board directly, while the others connect the keyboard to it with Init() and send
 * touches, then read the row with GetWord(). The game has to run for a moment after each input, so
 * that it is processed.
 */
using System.Numerics;
using Studio.Engine;

namespace Studio.Game.Tests;

public sealed class LetrixBoardTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>Typing and deleting skip locked letters. In <paramref name="keys"/>, a digit locks a position and "&lt;" deletes.</summary>
    [Theory]
    [InlineData("abcdef", "abcde")]
    [InlineData("ab<<<x", "x")]
    [InlineData("2abc", "abmc")]
    [InlineData("2abc<<", "am")]
    [InlineData("4abcdx<", "abcn")]
    [InlineData("abcd4", "abcdn")]
    [InlineData("abcd4<x", "abcxn")]
    [InlineData("01234x<", "lemon")]
    public void Typing_and_deleting_skip_locked_letters(string keys, string row)
    {
        var board = Open(out _);
        foreach (char key in keys)
        {
            _game.Game.Do(() =>
            {
                if (char.IsAsciiDigit(key))
                {
                    board.SetLetterLocked(key - '0', animate: false).WrapErrors();
                }
                else if (key == '<')
                {
                    board.RemoveLetter();
                }
                else
                {
                    board.SetLetter(key.ToString());
                }
            });
        }

        Assert.Equal(row, board.GetWord());
        Assert.Equal(row.Length == 5, board.CanSubmitWord);
        Assert.Empty(_game.Errors);
    }

    /// <summary>A quick tap on a key with accents types the plain letter.</summary>
    [Fact]
    public void Tapping_a_key_types_its_plain_letter()
    {
        var board = Open(out var keyboard);
        keyboard.Init(board.SetLetter, board.RemoveLetter, null);
        _game.Run(0.1);
        // The second e is deleted before a is typed, so this covers the delete key as well.
        foreach (string key in new[] { "KeyE", "KeyT", "KeyE", "DeleteKey", "KeyA" })
        {
            _game.Tap(keyboard.SceneObject.Find(key)!);
            _game.Run(0.1);
        }

        Assert.Equal("eta", board.GetWord());
        Assert.Empty(_game.Errors);
    }

    /// <summary>The letter under the finger is typed when the finger is lifted. Above a key with accents, it is the nearest accent.</summary>
    [Theory]
    [InlineData("KeyE", 112, 0, "é")]
    [InlineData("KeyE", 112, 160, "é")]
    [InlineData("KeyE", 0, 280, "ê")]
    [InlineData("KeyE", -400, 0, "")]
    [InlineData("KeyR", 106, 0, "t")]
    public void Sliding_a_finger_selects_an_accented_letter_or_a_neighboring_key(string key, int right, int up, string typed)
    {
        var board = Open(out var keyboard);
        keyboard.Init(board.SetLetter, board.RemoveLetter, null);
        _game.Run(0.1);
        // The position is read after the game has run, once the keyboard is in place.
        var place = _game.Game.Do(() => keyboard.SceneObject.Find(key)!.Transform.Position);
        var (scale, origin) = _game.Engine.View;
        Post(HostEventKind.PointerDown, 0);
        Post(HostEventKind.PointerMove, 0.5f);
        Post(HostEventKind.PointerMove, 1);
        Post(HostEventKind.PointerUp, 1);
        _game.Run(0.1);
        Assert.Equal(typed, board.GetWord());

        void Post(HostEventKind kind, float way)
        {
            // Converts layout units to host coordinates. The vertical axis points the other way
            // there, so the height is subtracted from the origin.
            _game.Host.Post(new HostEvent(kind, 1, new Vector2(origin.X + (place.X + right * way) * scale, origin.Y - (place.Y + up * way) * scale)));
            _game.Run(0.05);
        }
    }

    private LetrixGameBoard Open(out LetrixGameKeyboard keyboard)
    {
        var root = _game.Game.Do(() => _game.Engine.Layouts.Create("UI/Sample/Letrix")!);
        var board = root.GetComponentInChildren<LetrixGameBoard>()!;
        keyboard = root.GetComponentInChildren<LetrixGameKeyboard>()!;
        // The keyboard is returned without Init(), so a test that taps keys has to connect it
        // first.
        _game.Game.Do(() => board.Setup(new() { WordLen = 5, Guesses = 6 }, new() { word = "lemon" }));
        _game.Run(0.1);
        return board;
    }
}
