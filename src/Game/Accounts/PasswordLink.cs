namespace Studio.Game;

/// <summary>
/// Asks for confirmation before a password-reset link is used, and shows which account it belongs to. Anyone could send the player a link to an
/// account of their own.
/// </summary>
internal static class PasswordLink
{
    /// <summary>Returns true if the player wants to set a password for the link's account.</summary>
    public static async Task<bool> Confirm(string token, string hash)
    {
        var reply = await ServiceLocator.UserAccountManager.FindAccountOfLink(token, hash);
        if (reply.Email.Length > 0)
        {
            return await ConfirmDialog.DisplayAsync(
                ConfirmDisposition.Neutral, Loc.alize("password_link_title"), Loc.alize("password_link_body", "email", reply.Email),
                Loc.alize("password_link_confirm"), Loc.alize("password_link_cancel"), systemLayer: true);
        }

        string problem = reply.ErrorCode == ServiceErrorCodes.RequestTimedOutErrorCode ? "password_link_no_answer" : "password_link_over";
        await AlertDialog.Display(Loc.alize("password_link_title"), Loc.alize(problem), systemLayer: true);
        return false;
    }
}
