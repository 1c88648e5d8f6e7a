using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows what the player gets in the chat: it flies into its purse, or is told where there is none.</summary>
internal static class ChatGifts
{
    /// <param name="result">What was given, if anything.</param>
    /// <param name="from">Where it is seen; null when that is out of sight by now.</param>
    public static void Show(PlayerCommandResult result, RectTransform? from)
    {
        if (result is not { Successful: true, GenericGrantsCommandResult.Grants: { Count: > 0 } grants })
        {
            return;
        }

        ServiceLocator.Sound.PlayClip("CashRegister");
        var flight = new RewardFlight(grants);
        foreach (var grant in grants)
        {
            if (from is not null && ResourceWidgets.Current?.Find(grant.GrantSubjectId) is not null)
            {
                flight.Send(grant, from);
            }
            else
            {
                FlyUpText.Play(grant, 0, system: false).WrapErrors();
            }
        }

        flight.End();
    }
}
