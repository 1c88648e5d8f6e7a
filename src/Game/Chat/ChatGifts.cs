using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows what the player gets in the chat: it flies into its purse, or is told where there is none.</summary>
internal static class ChatGifts
{
    /// <param name="result">What was given, if anything.</param>
    /// <param name="from">Where it is seen; null when that is out of sight by now.</param>
    public static void Show(PlayerCommandResult result, RectTransform? from)
    {
        if (!result.Successful || !result.Given.Any())
        {
            return;
        }

        ServiceLocator.Sound.PlayClip("CashRegister");
        foreach (var grant in result.Given.Where(grant => ResourceWidgets.Current?.Find(grant.GrantSubjectId) is null))
        {
            FlyUpText.Play(grant, 0, system: false).WrapErrors();
        }

        var flight = new RewardFlight(result.Given);
        if (from is null)
        {
            flight.End();
        }
        else
        {
            flight.SendAll(from).WrapErrors();
        }
    }
}
