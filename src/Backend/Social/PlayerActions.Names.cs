using Microsoft.Data.Sqlite;

namespace Studio.Backend;

/// <summary>Changes the names and avatars of players. If several players choose the same name, a tag is added.</summary>
internal sealed partial class PlayerActions
{
    private const int MinNameLength = 3;
    private const int MaxNameLength = 30;

    private SocialDeed UpdateScreenName(SocialCall call)
    {
        string name = CheckName(call.Body.Text("NewScreenName"));
        string face = call.Body.Text("AvatarUrl");
        return SocialDeed.Change(connection =>
        {
            var profile = profiles.Find(connection, call.PlayerId) ?? throw new RefusedException(ErrorCodes.UnreadableRequest);
            bool isFaceKnown = face.Length == 0 || face == profile.AvatarUrl || (face == Profile.OwnPicture && profile.PictureOn > 0)
                || IsPictureFromNetwork(connection, call.PlayerId, face) || settings.Avatars.Concat(settings.SubscriberAvatars).Any(avatar => Profile.CannedAvatar(avatar) == face);
            if (!isFaceKnown)
            {
                throw new RefusedException(ErrorCodes.UnreadableRequest);
            }

            // Games also send the name, without the tag, when only the avatar changes.
            if (name != profile.PlainName)
            {
                if (call.IsRecent(profiles.RenamedOn(connection, call.PlayerId), settings.SecondsBetweenNames))
                {
                    throw new RefusedException(ErrorCodes.NameTooFrequent);
                }

                profile = profile with { ScreenName = profiles.IsTaken(connection, name, call.PlayerId) ? $"{name}#{call.PlayerId}" : name };
            }

            profiles.Rename(connection, profile with { AvatarUrl = face.Length > 0 ? face : profile.AvatarUrl });
            return TellPlayer(connection, call);
        });
    }

    /// <summary>
    /// Returns true if this is the player's picture in another network. All games that show the player load it, so only the known hosts of such
    /// networks are allowed.
    /// </summary>
    private bool IsPictureFromNetwork(SqliteConnection connection, long playerId, string face) =>
        Uri.TryCreate(face, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttps
        && settings.PictureHosts.Any(host => address.Host == host || address.Host.EndsWith("." + host, StringComparison.Ordinal))
        && profiles.FindPrivate(connection, playerId).Avatar == face;

    private SocialDeed UpdatePrivateProfile(SocialCall call)
    {
        string name = call.Body.Text("PrivateName");
        string avatar = call.Body.Text("PrivateAvatarUrl");
        return name.Length > MaxProfiles || avatar.Length > MaxAddressLength
            ? throw new RefusedException(ErrorCodes.UnreadableRequest)
            : SocialDeed.Change(connection =>
            {
                profiles.SetPrivate(connection, call.PlayerId, name, avatar);
                return TellPlayer(connection, call);
            });
    }

    /// <summary>Returns the name without unsupported characters. Throws if it isn't allowed.</summary>
    private string CheckName(string name)
    {
        name = NameSigns.Clean(name);
        return name.Length switch
        {
            < MinNameLength => throw new RefusedException(ErrorCodes.NameTooShort),
            > MaxNameLength => throw new RefusedException(ErrorCodes.NameTooLong),
            _ when words.IsFoul(name) => throw new RefusedException(ErrorCodes.NameNotAllowed),
            _ => name,
        };
    }
}
