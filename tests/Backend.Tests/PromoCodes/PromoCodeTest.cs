/*
 * Plays the game's promo code client against a backend that is started anew for each test, since
 * xUnit creates an instance of the class per test and awaits InitializeAsync first. The codes are
 * defined by settings, and tests move the backend's clock through TestTime.Ahead instead of
 * waiting. Enter signs in a player, whose client calls all run through TestGame.Do. Try reduces a
 * check to its error code, where 0 means success.
 */
using Studio.Game;

namespace Studio.Backend.Tests;

public sealed class PromoCodeTest : IAsyncLifetime
{
    private readonly string _folder = Directory.CreateTempSubdirectory("codes-").FullName;
    private readonly TestTime _time = new();
    private RunningBackend _services = null!;

    public async Task InitializeAsync()
    {
        // SOON is valid between one and two days from now, so a clock moved by 0, 1.5 and 3 days
        // falls before, inside and after its period.
        string soon = DateTimeOffset.UtcNow.AddDays(1).ToString("O");
        string later = DateTimeOffset.UtcNow.AddDays(2).ToString("O");
        _services = await BackendApp.Start(_folder, time: _time, settings: [
            "--PromoCodes:GIFT:Contents=e_resource_gems,10",
            "--PromoCodes:TWO:Contents=GRATIS", "--PromoCodes:TWO:Players=2",
            "--PromoCodes:SOON:Contents=GRATIS", "--PromoCodes:SOON:From=" + soon, "--PromoCodes:SOON:Until=" + later]);
    }

    public async Task DisposeAsync()
    {
        // The backend works in the folder, so it has to stop before the folder is deleted.
        await _services.DisposeAsync();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public async Task A_promo_code_works_once_per_player_and_ignores_case_and_spaces()
    {
        using var ana = await Enter();
        var gift = await ana.Do(() => ana.Codes.CheckPromotion(" gift "));
        Assert.Equal((true, "e_resource_gems,10"), (gift.Successful, gift.Contents));

        // If the game is killed before it has granted anything, it can ask again.
        gift = await ana.Do(() => ana.Codes.CheckPromotion("GIFT"));
        using var ben = await Enter();
        // What a check hands out is bound to the player who asked. Ben's refused attempt must not
        // use it up either, because Ana claims the same one next.
        Assert.Equal(PromoErrorCodes.InvalidClaimPromoCode, (await ben.Do(() => ben.Codes.ClaimPromotion(gift.PromotionToClaim!))).ErrorCode);
        Assert.True((await ana.Do(() => ana.Codes.ClaimPromotion(gift.PromotionToClaim!))).Successful);
        Assert.Equal(PromoErrorCodes.UserAlreadyClaimedPromoCode, await ana.Try("gift"));
        Assert.Equal(0, await ben.Try("gift"));
    }

    [Fact]
    public async Task Guessing_promo_codes_is_rate_limited()
    {
        using var ana = await Enter();
        using var ben = await Enter();
        for (int i = 0; i < 100; i++)
        {
            Assert.Equal(PromoErrorCodes.UnknownPromoCode, await (i % 2 == 0 ? ana : ben).Try("GUESS" + i));
        }

        // The code is valid, but after 100 guesses it gets the same answer as a wrong one. The
        // answer changes to 0 once the clock has moved 1.5 minutes.
        Assert.Equal(PromoErrorCodes.UnknownPromoCode, await ana.Try("GIFT"));
        _time.Ahead += TimeSpan.FromMinutes(1.5);
        Assert.Equal(0, await ana.Try("GIFT"));
    }

    [Fact]
    public async Task Promo_codes_expire_and_are_limited_in_number()
    {
        using var ana = await Enter();
        // A colon separates the levels of a setting's name, so this text would lead to the setting
        // PromoCodes:GIFT:Contents if it were looked up unchecked.
        Assert.Equal(PromoErrorCodes.UnknownPromoCode, await ana.Try("GIFT:Contents"));
        Assert.Equal(PromoErrorCodes.UnknownPromoCode, await ana.Try("NO SUCH CODE"));
        Assert.Equal(PromoErrorCodes.PrematurePromoCode, await ana.Try("SOON"));
        _time.Ahead = TimeSpan.FromDays(1.5);
        Assert.Equal(0, await ana.Try("SOON"));
        _time.Ahead = TimeSpan.FromDays(3);
        Assert.Equal(PromoErrorCodes.ExpiredPromoCode, await ana.Try("SOON"));

        for (int i = 0; i < 3; i++)
        {
            using var player = await Enter();

            // A game that waits too long sends its request twice at the same time.
            var again = player.Do(() => player.Codes.CheckPromotion("TWO"));
            var two = await player.Do(() => player.Codes.CheckPromotion("TWO"));
            Assert.Equal(two.ErrorCode, (await again).ErrorCode);
            // TWO allows two players, so rounds 0 and 1 succeed and round 2 is refused. If the
            // doubled request took two places, round 1 would already fail.
            Assert.Equal(i < 2 ? 0 : PromoErrorCodes.ClaimsExhaustedPromoCode, two.ErrorCode);

            // Players who know the contents of a code keep their reservation, whether or not their game claims it.
            if (i > 0 && two.PromotionToClaim is { } claim)
            {
                await player.Do(() => player.Codes.ClaimPromotion(claim));
            }
        }

        // Reservations of accounts that never play expire.
        _time.Ahead += TimeSpan.FromDays(1.1);
        using var late = await Enter();
        // Both places were taken above, so this succeeds only if the added 1.1 days have freed
        // one.
        Assert.Equal(0, await late.Try("TWO"));
    }

    private async Task<CodePlayer> Enter()
    {
        var game = new TestGame(_services.Address);
        await game.Identify();
        var codes = new PromoCodeManager();
        // Do expects a task with a result, so the lambda returns a value that nobody uses.
        await game.Do(() =>
        {
            codes.Init(GameConstants.AppId, game.Accounts.GameSessionToken, game.Accounts.UserSessionToken, "1.0.000", "device");
            return Task.FromResult(true);
        });
        return new(game, codes);
    }

    private sealed record CodePlayer(TestGame Game, PromoCodeManager Codes) : IDisposable
    {
        public Task<T> Do<T>(Func<Task<T>> action) => Game.Do(action);

        public async Task<int> Try(string code) => (await Do(() => Codes.CheckPromotion(code))).ErrorCode;

        public void Dispose() => Game.Dispose();
    }
}
