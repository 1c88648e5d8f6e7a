using Studio.Engine;

namespace Studio.Game;

// Changes to the player's public profile and to the players they follow.
public sealed partial class SocialManager
{
    /// <summary>Copies the name and picture of a partner account that the player has signed in with.</summary>
    public Task<UpdateScreenNameResult> UpdatePrivateProfile(string fullName, string profileIcon)
    {
        var arguments = new Dictionary<string, object?> { ["PrivateName"] = fullName };
        if (profileIcon.Length > 0)
        {
            arguments["PrivateAvatarUrl"] = profileIcon;
        }

        return ChangeProfile("UpdatePrivateProfile", arguments);
    }

    public Task<UpdateScreenNameResult> UpdateFollowingStatus(bool isFollowing, long playerId, bool sendPushNotif) => ChangeProfile(
        "UpdateFollowing", new() { ["FollowingPid"] = playerId, ["IsFollowing"] = isFollowing, ["SendPushNotif"] = sendPushNotif });

    /// <summary>Uploads a custom profile picture. Returns false if that fails.</summary>
    public async Task<bool> UploadCustomProfilePicture(Sprite picture)
    {
        if (await ServiceLocator.StorageManager.GetSignedUrl(ProfileManager.PictureUrl(SignedUrlAction.Post)) is not { } url)
        {
            return false;
        }

        _log.Info($"Uploading profile picture to {url.UrlWithoutSignature}");
        if (!(await ServiceLocator.Requests.Execute(url, picture.ToPng())).Success)
        {
            return false;
        }

        var result = await ChangeProfile(
            "UpdateProfilePicture", new() { ["ProfilePictureTimestamp"] = new DateTimeOffset(GameTime.Now).ToUnixTimeSeconds() });
        if (result.Successful)
        {
            Profiles.Images.Keep(result.Me!, picture);
        }

        return result.Successful;
    }

    /// <summary>Hides another player's picture from this player, and reports it to the service.</summary>
    public async Task<bool> ReportProfilePicture(long playerId)
    {
        await ProfilePictureReportedCommand.Create(playerId).Enqueue();
        return (await PostCommand(new ServiceCommand<ServiceReply>("PlayerReporting")
        {
            Query = new() { ["ReportAction"] = "ProfilePicture" },
            Arguments = new() { ["PlayerId"] = playerId },
        })).Successful;
    }

    /// <summary>Sends a change and stores the updated profile from the reply.</summary>
    private async Task<UpdateScreenNameResult> ChangeProfile(string action, Dictionary<string, object?> arguments)
    {
        var result = await PostCommand(new ServiceCommand<UpdateScreenNameResult>(action)
        {
            Arguments = arguments,
            Read = (result, json) =>
            {
                result.Me = PlayerProfile.Parse(json.SafeGetDict("CurrentPlayer"));
                RequireProfile(result, result.Me);
            },
        });
        if (result.Successful)
        {
            Profiles.UpdateMyProfile(result.Me!);
        }

        return result;
    }
}
