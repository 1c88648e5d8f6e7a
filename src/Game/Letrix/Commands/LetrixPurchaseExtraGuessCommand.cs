/*
 * Sells or gives one more guess for a word that has been started. The price lookup is shared by
 * callers that show the price and by the command that charges it, and both derive it from the
 * number of extra guesses already stored in the word.
 */
namespace Studio.Game;

/// <summary>Adds a guess to a word, for gems unless it is free.</summary>
public sealed partial class LetrixPurchaseExtraGuessCommand : ISimpleCommand, ICommandFinal
{
    private static readonly Logger _log = Logger.For<LetrixPurchaseExtraGuessCommand>();

    public static PlayerCommand Create(int gameBoardEtid, int key, bool isFree) =>
        new() { LetrixPurchaseExtraGuess = new() { GameBoardEtid = gameBoardEtid, Key = key, IsFree = isFree } };

    public static int GetExtraWordCost(Player player, LetrixActiveBoardWord activeWord) =>
        GetExtraWordCost(player, activeWord.gameBoardEtid, activeWord.dateOffset);

    /// <summary>Returns the price of the next guess. It rises with each guess bought for the word.</summary>
    public static int GetExtraWordCost(Player player, int gameBoardEtid, int key) => GetExtraWordCost(player, gameBoardEtid, key, GameTime.Now);

    private static int GetExtraWordCost(Player player, int gameBoardEtid, int key, DateTime now)
    {
        // Stays null if the board or word has no state yet, which gives the price of the first
        // extra guess.
        LetrixBoardWordState? word = null;
        if (player.LetrixBoardStates.TryGetValue(gameBoardEtid, out var board))
        {
            board.BoardWordStates.TryGetValue(key, out word);
        }

        var costs = player.GetEntityTemplateById(gameBoardEtid)!.Components.LetrixGameBoard.ExtraGuessCosts;
        int increase = LetrixManager.GetVariant(player, now)?.CostIncrease ?? 0;
        // With costs 10, 20, 30, the first guess costs 10, and the third and all later ones cost
        // 30. A negative increase counts as 0.
        return costs[Math.Min(word?.ExtraGuesses ?? 0, costs.Count - 1)] + Math.Max(0, increase);
    }

    public PlayerCommandResult Run(Player player, DateTime now)
    {
        _log.Info("Executing PurchaseExtraGuess command.");
        return LetrixCommands.ChangeWord(player, GameBoardEtid, Key, word =>
        {
            if (!IsFree)
            {
                // Must be read before ExtraGuesses rises, or the player would pay the price of the
                // following guess.
                int cost = GetExtraWordCost(player, GameBoardEtid, Key, now);
                if (player.GetGems(now) < cost)
                {
                    return "Not enough coins";
                }

                player.GrantResource(KnownETs.Gems, -cost, now, new GrantContext(GrantContextType.LetrixBuyGuess));
            }

            // Free guesses count too, so they also move the next price up the list.
            word.ExtraGuesses++;
            return null;
        });
    }
}
