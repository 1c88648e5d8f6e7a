namespace Studio.Game;

public sealed partial class Player
{
    /// <summary>Grants the coin on a letter of the word-level game. Other kinds of letters aren't supported.</summary>
    public void RedeemCoin(CoinLetter letter, DateTime commandTime)
    {
        if (letter.CoinType != CoinLetterType.Default)
        {
            throw new NotSupportedException($"Unimplemented letter type {letter.CoinType}");
        }

        GrantResource(KnownETs.Gems, 1, commandTime, new GrantContext(GrantContextType.RedeemCoin));
    }
}
