/*
 * Checks the rules of the word game without its screen: how a guess is scored, when it is refused,
 * and what extra guesses and power-ups cost. xUnit creates a new instance of the class for each
 * case, so a case starts with its own LetrixGame and disposes of it afterwards. Some tests call
 * the manager directly, others go through commands or the fixture's Guess. Where a result has to
 * last, KillAndReopen comes before the assertions, which then read the saved state instead of what
 * was in memory.
 */
using static Studio.Game.LetrixSubmitWordResult.State;

namespace Studio.Game.Tests;

public sealed class LetrixGuessesTest : IDisposable
{
    private readonly LetrixGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>2 means that the letter is in the correct position, 1 that it is in another one.</summary>
    [Theory]
    [InlineData("apple", "apple", "22222")]
    [InlineData("apple", "paper", "11210")]
    [InlineData("apple", "ppppp", "02200")]
    [InlineData("apple", "lapse", "11202")]
    [InlineData("crane", "eerie", "00102")]
    [InlineData("crane", "error", "12000")]
    public void Each_letter_of_the_word_matches_at_most_one_letter_of_the_guess(string word, string guess, string states) =>
        Assert.Equal(states, string.Concat(_game.Letrix.GetLetterStates(guess, word).Select(state => (int)state)));

    /// <summary>
    /// The word is "rebel". "crane" finds "r" and "e", so "brews" is valid, but "bless" is refused
    /// because it lacks the "r". "rebus" finds "r", "e" and "b", so "ruler" is refused for the
    /// missing "b".
    /// </summary>
    [Theory]
    [InlineData("crane", "brews", ValidGuess)]
    [InlineData("crane", "bless", InvalidReuseLetter)]
    [InlineData("rebus", "ruler", InvalidReuseLetter)]
    [InlineData("rebus", "rebel", ValidGuess)]
    public async Task Strict_boards_require_the_letters_found_by_the_last_guess_to_be_reused(string last, string next, LetrixSubmitWordResult.State answer)
    {
        var word = new LetrixActiveBoardWord { gameBoardEtid = _game.Board, word = "rebel", dateOffset = 7 };
        var strict = new LetrixGameBoardComponent { Rules = new() { MustReuseLetters = true } };
        await LetrixStartBoardCommand.Create(_game.Board, word.word, word.dateOffset, -1).Enqueue();
        // Before the first guess there are no found letters to reuse, so even a strict board
        // accepts the word that may be refused below.
        Assert.Equal(ValidGuess, await _game.Letrix.CheckBoardRules(strict, word, next));

        await LetrixSubmitWordCommand.Create(_game.Board, last, word.dateOffset).Enqueue();
        Assert.Equal(answer, await _game.Letrix.CheckBoardRules(strict, word, next));
    }

    [Fact]
    public void Invalid_guesses_are_not_saved_and_no_guess_is_accepted_after_the_correct_one()
    {
        string word = _game.Word.word;
        // "four" is too short for a five-letter word and leaves no trace in the saved guesses.
        // "CRUST" is accepted and saved in lower case.
        Assert.Equal([Error, ValidGuess], new[] { "four", "CRUST" }.Select(_game.Guess));
        Assert.Equal(CorrectWord, _game.Guess(word.ToUpperInvariant()));
        Assert.Equal(NoMoreGuesses, _game.Guess("crust"));
        Assert.Equal(["crust", word], _game.State.Guesses);
        Assert.True(_game.Letrix.IsComplete(_game.Word));
    }

    [Fact]
    public void Each_extra_guess_costs_more_than_the_last_and_is_kept_after_a_restart()
    {
        _game.Lose();
        // Once the guesses are used up, even the correct word is refused.
        Assert.Equal(NoMoreGuesses, _game.Guess(_game.Word.word));

        int gems = _game.Game.Gems;
        // The price is measured as the drop in gems around each purchase. The purchases run while
        // the assertion enumerates the sequence, so the total of 10 + 20 + 40 = 70 is only spent
        // after this statement.
        Assert.Equal([10, 20, 40], Enumerable.Range(0, 3).Select(_ =>
        {
            int before = _game.Game.Gems;
            LetrixPurchaseExtraGuessCommand.Create(_game.Board, _game.Word.dateOffset, isFree: false).Enqueue();
            return before - _game.Game.Gems;
        }));

        _game.KillAndReopen();
        Assert.Equal((3, gems - 70), (_game.Letrix.GetNumGuessesLeft(_game.Word), _game.Game.Gems));
        Assert.Equal(CorrectWord, _game.Guess(_game.Word.word));
    }

    /// <summary>The French keyboard has "e" twice. The power-up must not mark it as absent if the word contains it.</summary>
    [Theory]
    [InlineData(KnownETs.LetrixPowerupRemove, 2)]
    [InlineData(KnownETs.LetrixPowerupHighlight, 1)]
    [InlineData(KnownETs.LetrixPowerupShow, 1)]
    public async Task Power_ups_give_correct_hints_and_cost_an_owned_power_up_or_gems(int powerUp, int count)
    {
        var word = _game.Word;
        _game.Guess("crust");
        _game.Player.Wallet[powerUp] = 1;
        int gems = _game.Game.Gems;
        // "e" is repeated in front of the usual rows, and "é" is a key of its own, so hints are
        // chosen from a keyboard with duplicates.
        string[] keys = [.. "eeéazertyuiopqsdfghjklmwxcvbn".Select(letter => letter.ToString())];
        var known = new Dictionary<string, LetrixLetterState>();
        var first = await _game.Letrix.UsePowerUp(powerUp, word, keys, known);
        // The first use takes the one owned power-up, which leaves the gems untouched.
        Assert.Equal((count, gems, 0), (first.Count, _game.Game.Gems, _game.Game.Have(powerUp)));

        // The first hints are passed back as known letters, so the second use has to build on
        // them.
        first.ForEach(hint => known[hint.Letter] = hint.State);
        int price = _game.Letrix.GetPowerupCost(powerUp);
        var second = await _game.Letrix.UsePowerUp(powerUp, word, keys, known);
        _game.KillAndReopen();
        Assert.Equal(gems - price, _game.Game.Gems);
        // A hint is saved in one of two collections, depending on its kind, so only their sum is
        // the same for the three power-ups: 4 for the first case, 2 for the others.
        Assert.Equal(2 * count, _game.State.ShownLetters.Count + _game.State.PowerUpLetterStates.Count);
        Assert.All(first.Concat(second), hint => Assert.Equal(hint.State != LetrixLetterState.NotUsed, word.word.Contains(hint.Letter)));

        // With one gem too few and no power-up owned, the result is an empty list instead of an
        // exception.
        _game.Player.Wallet[KnownETs.Gems] = price - 1;
        Assert.Empty(await _game.Letrix.UsePowerUp(powerUp, word, keys, known));
    }
}
