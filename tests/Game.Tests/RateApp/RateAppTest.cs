/*
 * Asks for a rating, answers with taps and then asks again to see whether the prompt returns.
 */
namespace Studio.Game.Tests;

/// <summary>The prompt to rate the game.</summary>
public sealed class RateAppTest : IDisposable
{
    private readonly ScreenGame _game = new();

    public RateAppTest() => ServiceLocator.RemoteConfiguration = new RemoteConfigurationManager();

    public void Dispose() => _game.Dispose();

    /// <summary>Only five stars lead to the store, and only then is the player never asked again.</summary>
    [Theory]
    [InlineData("Star5", null, RateAppResult.SoftAccept, RateAppResult.DidNotPrompt)]
    [InlineData("Star2", "CancelButton", RateAppResult.SoftSkip, null)]
    [InlineData("CloseButton", null, RateAppResult.SoftSkip, null)]
    public async Task Only_a_five_star_rating_opens_the_store_and_ends_the_prompts(string answer, string? then, RateAppResult expected, RateAppResult? again)
    {
        var asked = _game.Do(() => ServiceLocator.RateApp.PromptForRating());
        // Two taps must count as one answer: at most one opened URL and one counted presentation.
        _game.Tap(answer, times: 2);
        if (then is not null)
        {
            // Two stars lead to a further question, which is cancelled here before the result is
            // awaited.
            _game.Tap(then);
        }

        _game.WaitUntil(() => asked.IsCompleted, 20, "Nobody hears the answer");
        Assert.Equal(expected, await asked);
        Assert.Equal(expected == RateAppResult.SoftAccept ? 1 : 0, _game.Host.OpenedUrls.Count);
        Assert.Equal(1, GameState.Player.ForcedPresentations[KnownETs.FeatureRateApp].SessionIttCount);

        var next = _game.Do(() => ServiceLocator.RateApp.PromptForRating());
        _game.Run(1);
        // Null stands for a prompt that is still open after a second; after five stars the task
        // has already ended with DidNotPrompt.
        Assert.Equal(again, next.IsCompleted ? await next : null);
        Assert.Empty(_game.Errors);
    }
}
