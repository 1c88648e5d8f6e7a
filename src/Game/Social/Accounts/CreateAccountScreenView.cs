namespace Studio.Game;

/// <summary>Where players sign up, log in and choose passwords. It has no layout yet, so the main scene doesn't list it.</summary>
public sealed class CreateAccountScreenView : ScreenView
{
    /// <summary>The panels of the screen.</summary>
    public enum Container
    {
        Account,
        SignUp,
        CreateProfile,
        CreateEmail,
        Login,
        ForgotPassword,
        ChangePassword,
    }

    /// <param name="Container">The panel to open with.</param>
    /// <param name="CanExit">Whether the player may leave without an account.</param>
    /// <param name="Token">Of a mailed link to a new password.</param>
    /// <param name="Hash">Of the same link.</param>
    public sealed record Args(Container Container, bool CanExit, string Token = "", string Hash = "");
}
