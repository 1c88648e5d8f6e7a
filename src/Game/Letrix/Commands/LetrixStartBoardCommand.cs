using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

/// <summary>Starts a word on a board.</summary>
public sealed partial class LetrixStartBoardCommand : ISimpleCommand
{
    /// <summary>How long a finished word is stored.</summary>
    private static readonly TimeSpan _memory = TimeSpan.FromDays(30);

    /// <param name="word">In lower case.</param>
    /// <param name="key">The number of the board's period, or 0 on a random board.</param>
    /// <param name="lastEasyIndex">The word's index in the easy list, or -1 for a word from another list.</param>
    public static PlayerCommand Create(int gameBoardEtid, string word, int key, int lastEasyIndex) =>
        new() { LetrixStartBoard = new() { GameBoardEtid = gameBoardEtid, Word = word, Key = key, LastEasyIndex = lastEasyIndex } };

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        if (!player.LetrixBoardStates.TryGetValue(GameBoardEtid, out var board))
        {
            player.LetrixBoardStates[GameBoardEtid] = board = new();
        }

        if (!board.BoardWordStates.TryGetValue(Key, out var word))
        {
            ForgetOldWords(board, now);
            board.BoardWordStates[Key] = word = new();
        }

        word.Word = Word;
        word.DateOffset = Key;
        word.Guesses.Clear();
        word.StartTime = Timestamp.FromDateTime(now);
        if (LastEasyIndex != -1)
        {
            player.LetrixSharedState ??= new() { HardIndex = -1 };
            player.LetrixSharedState.EasyIndex = LastEasyIndex;
        }

        return PlayerCommandResult.OK();
    }

    /// <summary>The last word is kept whatever its age, because the next one follows it in the list.</summary>
    private static void ForgetOldWords(LetrixBoardState board, DateTime now)
    {
        var start = Timestamp.FromDateTime(now - _memory);
        int last = board.BoardWordStates.Keys.DefaultIfEmpty().Max();
        var old = board.BoardWordStates.Where(word => word.Value.Finished && word.Value.StartTime < start && word.Key != last);
        foreach (int key in old.Select(word => word.Key).ToList())
        {
            board.BoardWordStates.Remove(key);
        }
    }
}
