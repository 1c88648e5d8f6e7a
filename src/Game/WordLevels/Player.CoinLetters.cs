namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Pays out a letter of the word-level game that held a coin. The other kinds of letters can't be paid out.</summary>
    public void RedeemCoin(CoinLetter letter, DateTime commandTime)
    {
        if (letter.CoinType != CoinLetterType.Default)
        {
            throw new NotSupportedException($"Unimplemented letter type {letter.CoinType}");
        }

        GrantResource(KnownETs.Gems, 1, commandTime, new GrantContext(GrantContextType.RedeemCoin));
    }
}
