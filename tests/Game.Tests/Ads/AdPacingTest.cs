/*
 * Checks when the game may show a prompt that the player didn't ask for, and when ladder and
 * prompt rewards can be claimed. The first test turns a short text into player state and tuning,
 * then asks the tuning for its decision. The second sends claim commands and moves the clock
 * between them. Both use one small player game with just two templates, and the prompt's template
 * holds the same tuning object that the tests change.
 */
using Google.Protobuf.WellKnownTypes;

namespace Studio.Game.Tests;

/// <summary>Unrequested prompts appear no more often than their tuning allows.</summary>
public sealed class AdPacingTest : IDisposable
{
    private const int Prompt = KnownETs.FeatureW2EPrompt;
    private const int Ladder = 502;

    /// <summary>
    /// The test changes this object, which is possible because xUnit creates a new instance of the
    /// class for each case.
    /// </summary>
    private readonly AdTuningComponent _tuning = new() { IsForced = true, IsInternal = true, SecondsBetweenForce = 300, MinSecondsSinceAppStart = 60 };
    private readonly PlayerGame _game;

    public AdPacingTest() => _game = new(
        ("e_prompt", new() { EntityTemplateId = Prompt, Components = new() { AdTuning = _tuning, W2EPrompt = new() { Grant = Gems(5) } } }),
        ("e_ladder", new() { EntityTemplateId = Ladder, Components = new() { AdLadder = new() { DurationSeconds = 3600, Tiers = { new AdLadderTier { Grants = { Gems(1) } }, new AdLadderTier { Grants = { Gems(2) } } } } } }));

    public void Dispose() => _game.Dispose();

    /// <summary>The state of the player and the tuning, and whether the prompt may appear.</summary>
    [Theory]
    [InlineData("", true)]
    [InlineData("started 59", false)]
    [InlineData("last 299", false)]
    [InlineData("last 300", true)]
    [InlineData("last 1, unforced", true)]
    [InlineData("last 1, turns 3", true)]
    [InlineData("last 1, turns 2", false)]
    [InlineData("last 1, turns 3, both", false)]
    [InlineData("last 300, turns 2, both", false)]
    [InlineData("last 300, turns 3, both", true)]
    [InlineData("last 599, rejected 2", false)]
    [InlineData("last 600, rejected 2", true)]
    [InlineData("last 300, rejected 1", true)]
    [InlineData("last 86399, rejected 12", false)]
    [InlineData("last 86400, rejected 12", true)]
    [InlineData("last 10, rejected 12, option 10", true)]
    [InlineData("last 431999, rejected 12, pause 432000", false)]
    [InlineData("last 9999, shown 2", false)]
    [InlineData("last 9999, shown 1", true)]
    [InlineData("external", true)]
    [InlineData("external, subscriber", false)]
    [InlineData("subscriber", true)]
    public void A_prompt_appears_only_as_often_as_its_settings_allow(string situation, bool expected)
    {
        // Exactly the required minimum since the start of the app, so a case is only refused for
        // this reason if it says so, as "started 59" does.
        float sinceStart = 60;
        // The last turn is now, well within the 600 seconds after which a session is reset, so the
        // count set by "shown" still applies.
        var state = _game.Player.ForcedPresentations[Prompt] = new() { SessionLastTurnAt = Timestamp.FromDateTime(_game.Now) };
        // Time or turns are enough on their own: one second and 3 turns pass. With "both", 300
        // seconds and 2 turns are refused.
        _tuning.MinTurnsBetweenForce = 3;
        (_tuning.MaxIttsPerSession, _tuning.ResetSessionLastTurnSeconds) = (2, 600);
        (_tuning.IncSecondsBetweenForce, _tuning.MinRejectStreakForInc) = (true, 2);
        // For example, "last 300, turns 2, both" gives two words with a number and one without. An
        // empty situation gives one empty word, which matches no case and leaves the defaults.
        foreach (string[] part in situation.Split(", ").Select(part => part.Split(' ')))
        {
            int value = part.Length > 1 ? int.Parse(part[1], System.Globalization.CultureInfo.InvariantCulture) : 0;
            switch (part[0])
            {
                case "started": sinceStart = value; break;
                case "last": state.LastForcedInterstitial = Timestamp.FromDateTime(_game.Now.AddSeconds(-value)); break;
                case "unforced": _tuning.IsForced = false; break;
                case "turns": state.TurnsSinceLastForcedInterstitial = value; break;
                case "both": _tuning.TurnsAndTimeRequirement = PlayerGame.Is(true); break;
                // From the second rejection in a row the pause grows: 300 seconds become 600 after
                // two, and a day after twelve. One rejection changes nothing.
                case "rejected": state.RejectStreak = value; break;
                // A pause that is already longer than a day is not shortened by rejections: with
                // 432000 seconds, 431999 are still too few.
                case "pause": _tuning.SecondsBetweenForce = value; break;
                // The option's own pause replaces the general one and isn't lengthened: 10 seconds
                // are enough even after twelve rejections.
                case "option": _tuning.TuningOptions.Add(new AdTuningOption { SecondsBetweenForce = value }); break;
                case "shown": state.SessionIttCount = value; break;
                case "external": _tuning.IsInternal = false; break;
                // Stops external adverts, but not the game's internal prompts.
                case "subscriber": _game.Player.GratisAccount = true; break;
            }
        }

        Assert.Equal(expected, _tuning.ShouldShow(_game.Player, Prompt, "", sinceStart, _game.Now).ShouldShow);
    }

    [Fact]
    public async Task Ad_ladder_and_prompt_rewards_can_be_claimed_only_when_due()
    {
        // The ladder has two tiers, so the third claim finds nothing. The claims run one after the
        // other, from left to right.
        Assert.Equal((1, 2, 0), (await Claim(), await Claim(), await Claim()));
        // Longer than the 3600 seconds that a ladder lasts, so the next claim starts again at the
        // first tier.
        _game.Wait(TimeSpan.FromHours(1.1));
        Assert.Equal(1, await Claim());

        Assert.Equal((5, 0), (await Answer(true), await Answer(true)));
        _game.Wait(TimeSpan.FromMinutes(6));
        // Six minutes are more than the pause of 300 seconds, so the prompt is due again.
        // Declining it uses it up, and the claim that follows pays nothing.
        Assert.Equal((0, 0), (await Answer(false), await Answer(true)));

        Task<int> Claim() => Run(ClaimAdLadderRewardCommand.Create(Ladder));
        Task<int> Answer(bool didClaim) => Run(ClaimW2EPromptReward.Create(didClaim));
    }

    /// <summary>
    /// Returns what the balance really gained, after checking that the command succeeded and
    /// reported the same amount.
    /// </summary>
    private async Task<int> Run(PlayerCommand command)
    {
        int before = _game.Have(PlayerGame.Coins);
        var result = await _game.Run(command);
        Assert.True(result.Successful);
        Assert.Equal(_game.Have(PlayerGame.Coins) - before, result.Given.Sum(grant => grant.GrantAmount));
        return _game.Have(PlayerGame.Coins) - before;
    }

    private static Grant Gems(int amount) => new() { GrantType = GrantType.ResourceGrant, GrantSubjectId = KnownETs.Gems, GrantAmount = amount };
}
