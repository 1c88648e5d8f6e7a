using Google.Protobuf.WellKnownTypes;

namespace Studio.Game;

public sealed partial class DailyBonusState
{
    /// <summary>It was made while a clock went wrong: what it waits for might never come.</summary>
    public bool IsAheadOf(DateTime currentTime) => Array.Exists([StateGenerationDate, LastClaimDate, RvLadder?.FirstRvLadderClaimedAt], time => time?.ToDateTime() > currentTime);

    /// <summary>What seems to come later has happened just now.</summary>
    public void BringBackTo(DateTime currentTime)
    {
        var now = Timestamp.FromDateTime(currentTime);
        StateGenerationDate = Earlier(StateGenerationDate);
        LastClaimDate = Earlier(LastClaimDate);
        if (RvLadder is { } ladder)
        {
            ladder.FirstRvLadderClaimedAt = Earlier(ladder.FirstRvLadderClaimedAt);
        }

        Timestamp? Earlier(Timestamp? time) => time is not null && time > now ? now : time;
    }
}
