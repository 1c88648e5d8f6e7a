using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows what the player received in the chat. Rewards fly to their counters; those without a counter are shown as text.</summary>
internal static class ChatGifts
{
    /// <param name="result">The command's result with its grants, if any.</param>
    /// <param name="from">Where the rewards start to fly. Null if that row is no longer visible.</param>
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
