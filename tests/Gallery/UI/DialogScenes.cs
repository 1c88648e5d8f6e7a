/*
 * Opens the general dialogs with sample texts, each above the sample lobby. SampleGame.OverLobby
 * sets up the services and the lobby first and then runs the callback, so a dialog finds the UI
 * manager and its canvases in place.
 */
using Studio.Game;

namespace Studio.Gallery;

public static class DialogScenes
{
    public static void Alert() => SampleGame.OverLobby(() => AlertDialog.Display("Storage full", "Free up some space on your device, then try again."));

    public static void Question() => SampleGame.OverLobby(() =>
        ConfirmDialog.Display(ConfirmDisposition.Positive, "Join the Owls?", "They play every evening and need a quick thinker like you.", null, "Join", "Not now"));

    /// <summary>
    /// Goes through the UI manager's own prompt, so the texts come from the game and not from this
    /// scene.
    /// </summary>
    public static void Warning() => SampleGame.OverLobby(() => ServiceLocator.UI.BeginPromptQuit());

    /// <summary>A question that is longer than it should be.</summary>
    public static void LongQuestion() => SampleGame.OverLobby(() => ConfirmDialog.Display(
        ConfirmDisposition.Warning,
        "Turnierteilnahme abbrechen?",
        "Deine Rundenergebnisse und Punkteverdoppelungen der Mannschaftsmeisterschaft gehen dabei unwiederbringlich verloren.",
        null, "Teilnahme abbrechen", "Weiterspielen"));

    public static void Price() => SampleGame.OverLobby(() => ConfirmSpendDialog.Display("Roll again?", "One more try, and all your dice are new.", 1250, true, "No, thanks"));

    /// <summary>
    /// Differs from Price in the amount and the flag. The flag is passed as a constant and isn't
    /// worked out from the player's balance, so the two have to be kept in step by hand.
    /// </summary>
    public static void PriceTooHigh() => SampleGame.OverLobby(() => ConfirmSpendDialog.Display("Roll again?", "One more try, and all your dice are new.", 99000, false, "No, thanks"));

    public static void Keyboard() => SampleGame.OverLobby(() => FullScreenKeyboardDialog.Display("Nice roll! Again"));

    public static void Loading() => SampleGame.OverLobby(() => LoadingScreen.Display());

    public static void AdBreak() => SampleGame.OverLobby(() => AdBreakLoadingScreen.Display());

    /// <summary>Everything below the system dialog is blurred.</summary>
    public static void AboveABlur() => SampleGame.OverLobby(() =>
    {
        // The order matters: this dialog has to be open before BlurAll to be blurred, and the next
        // one opens afterwards on the system layer to stay sharp.
        AlertDialog.Display("Below", "This one is blurred too.");
        ServiceLocator.UI.BlurAll();
        AlertDialog.Display("Hello", "All eyes on this one.", systemLayer: true);
    });
}
