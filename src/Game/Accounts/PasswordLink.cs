namespace Studio.Game;

/// <summary>Anybody can send a link for a new password, also one to an account of their own: the player is asked first, and reads whose it is.</summary>
internal static class PasswordLink
{
    /// <summary>True when the player wants to choose a password for the account that the link belongs to.</summary>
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
