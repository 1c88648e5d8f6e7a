namespace Studio.Backend;

/// <summary>Names for players who have chosen none, such as "Lucky Fox": in a team or a chat each of them is somebody.</summary>
internal sealed class GivenNames(SocialSettings settings)
{
    /// <summary>Players who have come one after another get different names. The tag tells them from the others.</summary>
    public string Of(long playerId)
    {
        string[][] words = settings.GivenNames;
        long round = playerId / words[0].Length;
        return FormattableString.Invariant($"{words[0][playerId % words[0].Length]} {words[1][(playerId + round) % words[1].Length]}#{playerId}");
    }
}
