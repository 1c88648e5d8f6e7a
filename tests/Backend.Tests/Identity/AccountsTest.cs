/*
 * Takes players through the life of an account on a running backend: first start, sign-in by email
 * or partner, password reset, expiry and deletion. A TestGame acts as the game on one device, and
 * opening another on the same data folder is a restart of that device. The tests share the
 * backend, so most use random emails, and a clock moved forward stays so for later tests. Password
 * mails are files in the backend's data folder, which FindMails lists and ReadLink searches for
 * the reset link.
 */
using System.Diagnostics;
using Studio.Game;

namespace Studio.Backend.Tests;

/// <summary>
/// xUnit creates a new instance for each test case but passes the same backend to them, so a case
/// gets its own device folder while accounts, mails and the clock are shared.
/// </summary>
public sealed class AccountsTest(TestBackend backend) : IClassFixture<TestBackend>, IDisposable
{
    private const string Password = "correct horse";
    private readonly string _device = Directory.CreateTempSubdirectory("device-").FullName;

    public void Dispose() => Directory.Delete(_device, recursive: true);

    [Fact]
    public async Task The_first_start_creates_an_account_and_the_next_start_reuses_it()
    {
        var first = await Start();
        Assert.Equal(IdentifyUserResultCode.NewInstall, first.ResultCode);
        Assert.InRange(first.ActiveGameAccount!.GameAccountId, 1, int.MaxValue);
        Assert.True(first.ActiveAccount!.SessionTokenExpires > DateTime.UtcNow.AddDays(7));

        var second = await Start();
        Assert.Equal(IdentifyUserResultCode.ActiveAccount, second.ResultCode);
        Assert.Equal(first.ActiveGameAccount.GameAccountId, second.ActiveGameAccount!.GameAccountId);
        // The account stays the same, but signing in again must issue a new session token.
        Assert.NotEqual(first.ActiveAccount.SessionToken, second.ActiveAccount!.SessionToken);
    }

    /// <summary>
    /// The rows wipe one of the two identity files, either completely or after its first 100 bytes.
    /// The same account must come back, so damage to one file may not lead to a new account.
    /// </summary>
    [Theory]
    [InlineData("__identity.bin", 0)]
    [InlineData("__identity.bin", 100)]
    [InlineData("__identity_copy.bin", 100)]
    public async Task A_player_keeps_the_account_when_an_identity_file_is_damaged(string file, int keptBytes)
    {
        var first = await Start();
        string path = Path.Combine(_device, file);
        byte[] bytes = File.ReadAllBytes(path);
        // Clear writes zeros and keeps the length, so the file looks complete but has lost its
        // content. A file shorter than the kept bytes would throw here.
        bytes.AsSpan(keptBytes).Clear();
        File.WriteAllBytes(path, bytes);
        Assert.Equal(first.ActiveGameAccount!.GameAccountId, (await Start()).ActiveGameAccount!.GameAccountId);
    }

    /// <summary>
    /// Both rows demand the same replies, whether the games use the default connection or
    /// LostAnswers.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_player_can_sign_in_by_email_on_another_device(bool areAnswersLost)
    {
        using var home = new TestGame(backend.Address, connection: areAnswersLost ? new LostAnswers() : null);
        await home.Identify();
        string email = $"{Guid.NewGuid():N}@example.com";
        // The address is sent with a leading space and in capitals. The sign-in below uses the
        // plain form, and the account must show that form, so addresses have to be normalized
        // before they are stored or compared.
        Assert.True((await home.Do(() => home.Accounts.AttachEmail(" " + email.ToUpperInvariant(), Password))).Successful);

        using var travel = new TestGame(backend.Address, connection: areAnswersLost ? new LostAnswers() : null);
        await travel.Identify();
        // The two refusals must be told apart: a wrong password for a known address gives another
        // code than an unknown address.
        foreach (var (address, password, code) in new[]
        {
            (email, "wrong", UserAccountErrorCodes.AccountNotFound),
            ("nobody@example.com", Password, UserAccountErrorCodes.UnknownEmail),
        })
        {
            var refused = await travel.Do(() => travel.Accounts.LoginToUserAccount(address, password));
            Assert.Equal((false, code), (refused.Successful, refused.ErrorCode));
        }

        // The address already belongs to the account of the first device, so it is refused here
        // whatever the password.
        var taken = await travel.Do(() => travel.Accounts.AttachEmail(email, "other"));
        Assert.Equal(UserAccountErrorCodes.DuplicateEmailError, taken.ErrorCode);

        var reply = await travel.Do(() => travel.Accounts.LoginToUserAccount(email, Password));
        Assert.True(reply is { Successful: true, DidSwitchAccounts: true });
        Assert.Equal(home.Accounts.ActiveGameAccount!.GameAccountId, travel.Accounts.ActiveGameAccount!.GameAccountId);
        Assert.Equal(email, travel.Accounts.ActiveAccount!.Email);
        // Signing in to the account that is already active doesn't count as a switch.
        Assert.False((await home.Do(() => home.Accounts.LoginToUserAccount(email, Password))).DidSwitchAccounts);
    }

    [Fact]
    public async Task A_session_is_renewed_after_it_expires_on_the_device_or_the_backend()
    {
        var first = await Start();
        using (var late = new TestGame(backend.Address, _device))
        {
            // Only the game's clock moves here, so the session has expired for the device but not
            // for the backend.
            late.Advance(TimeSpan.FromDays(31));
            Assert.Equal(first.ActiveGameAccount!.GameAccountId, (await late.Identify()).ActiveGameAccount?.GameAccountId);
        }

        // Now the backend's clock moves while the game's stays, which is the opposite case. The
        // time is added to what other tests have already added, so the shared clock doesn't go
        // back.
        backend.Time.Ahead += TimeSpan.FromDays(31);
        Assert.Equal(first.ActiveGameAccount!.GameAccountId, (await Start()).ActiveGameAccount?.GameAccountId);
    }

    [Fact]
    public async Task Starting_the_game_with_a_deleted_account_reports_the_deletion()
    {
        using (var game = new TestGame(backend.Address, _device))
        {
            var saves = await game.OpenSaves();
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1, 2, 3])));
            Assert.True((await game.Do(game.Accounts.DeleteUserAccount)).Successful);
            // The deletion is requested twice, and the repetition must succeed as well.
            Assert.True((await game.Do(game.Accounts.DeleteUserAccount)).Successful);
            // The result of this save is ignored on purpose. What counts is that the fetch after
            // it finds no state, so a late save can't bring data back to a deleted account.
            await game.Do(() => saves.Save(TestGame.Blob, [1, 2, 3]));
            Assert.Null((await game.Do(() => saves.Fetch(TestGame.Blob))).State);
        }

        Assert.Equal(UserAccountErrorCodes.AccountDeleted, (await Start()).ErrorCode);
        using var fresh = new TestGame(backend.Address, _device);
        // The folder still holds the identity of the deleted account, which is why the start above
        // reports the deletion. Only after the identity is dropped does the same device get a new
        // account.
        fresh.Accounts.DangerFlushLocalIdentity();
        Assert.Equal(IdentifyUserResultCode.NewInstall, (await fresh.Identify()).ResultCode);
    }

    /// <summary>
    /// Each row pairs a language with the last words of the mail in it, so ReadLink finds the mail
    /// only if it was written in the player's language.
    /// </summary>
    [Theory]
    [InlineData("en-US", "it is.")]
    [InlineData("de", "wie es ist.")]
    public async Task A_password_reset_link_can_set_only_one_new_password(string language, string end)
    {
        using var player = await TestPlayer.Enter(backend.Address);
        var game = player.Game;
        await player.Ask("Init", ("Language", language));
        string email = $"jürgen-{Guid.NewGuid():N}@example.com";
        // The email is attached without a password, so the reset link sets the account's first
        // one. The ü in the address checks that letters beyond ASCII survive the way into the
        // mail.
        await game.Do(() => game.Accounts.AttachEmail(email, ""));
        foreach (string address in new[] { email, "nobody@example.com" })
        {
            // A known and an unknown address get the same code, so the reply doesn't tell which of
            // them has an account.
            Assert.Equal(UserAccountErrorCodes.NoMail, (await game.Do(() => game.Accounts.SendEmailRecovery(address))).ErrorCode);
        }

        var (token, hash) = await ReadLink(email, end);
        // A wrong hash must fail without using up the token, since the right hash works right
        // after it. The same link with the same password may be sent again and still succeeds, but
        // with another password it is refused.
        Assert.False((await game.Do(() => game.Accounts.ChangePasswordWithToken(token, "0" + hash, Password))).Successful);
        Assert.True((await game.Do(() => game.Accounts.ChangePasswordWithToken(token, hash, Password))).Successful);
        Assert.True((await game.Do(() => game.Accounts.ChangePasswordWithToken(token, hash, Password))).Successful);
        Assert.False((await game.Do(() => game.Accounts.ChangePasswordWithToken(token, hash, "another"))).Successful);
        Assert.True((await game.Do(() => game.Accounts.LoginToUserAccount(email, Password))).Successful);
    }

    [Fact]
    public async Task Resetting_the_password_revokes_the_access_of_other_devices()
    {
        // The first device collects several kinds of access before the reset: its session, its
        // saves, an open socket and an address for writing a match file. The reset is then made
        // from a second device on the same account, and the checks below go through them one by
        // one.
        using var home = await TestPlayer.Enter(backend.Address);
        var saves = await home.Game.OpenSaves();
        using var line = await TestSocket.Open(home);
        using var ben = await TestPlayer.Enter(backend.Address);
        var file = (await home.Challenge(ben.Id)).SafeGetDict("WriteStorageURL");
        Assert.True(await Write());
        string email = $"{Guid.NewGuid():N}@example.com";
        await home.Game.Do(() => home.Game.Accounts.AttachEmail(email, Password));
        using var travel = await TestPlayer.Enter(backend.Address);
        await travel.Game.Do(() => travel.Game.Accounts.LoginToUserAccount(email, Password));
        await travel.Game.Do(() => travel.Game.Accounts.SendEmailRecovery(email));
        var (token, hash) = await ReadLink(email);
        Assert.True((await travel.Game.Do(() => travel.Game.Accounts.ChangePasswordWithToken(token, hash, "new " + Password))).Successful);

        Assert.False((await home.Ask("Match/RefreshMatches")).Successful);
        Assert.False((await home.Game.Do(() => saves.Fetch(TestGame.Blob))).Successful);
        Assert.False(await Write());
        await line.WaitForEnd();
        // A restart from the folder of the first device must report a locked account, while the
        // device that reset the password still signs in without an error.
        foreach (var (game, code) in new[] { (home.Game, UserAccountErrorCodes.AccountLocked), (travel.Game, 0) })
        {
            using var next = new TestGame(backend.Address, game.DataFolder);
            Assert.Equal(code, (await next.Identify()).ErrorCode);
        }

        // Uses the address received before the reset both times, so the second call shows whether
        // an old address still accepts data.
        async Task<bool> Write() =>
            (await home.Game.Do(() => ServiceLocator.Requests.Execute(StorageUrl.Parse(file, requireRequestId: false)!, [1]))).Success;
    }

    [Fact]
    public async Task The_game_stays_signed_in_after_its_player_resets_the_password()
    {
        using var game = new TestGame(backend.Address);
        var saves = await game.OpenSaves();
        await game.EnterSocial();
        string email = $"{Guid.NewGuid():N}@example.com";
        await game.Do(() => game.Accounts.AttachEmail(email, ""));
        // The first round gives the account its first password, the second replaces it. After
        // both, the running game must reach its session, saves and profiles without signing in
        // again.
        foreach (string password in new[] { Password, "new " + Password })
        {
            await game.Do(() => game.Accounts.SendEmailRecovery(email));
            var (token, hash) = await ReadLink(email);
            // ReadLink allows only one matching mail per address, so the first mail must be gone
            // before the second round. FindMails creates the folder again if needed.
            Directory.Delete(Path.Combine(backend.DataFolder, "mail"), recursive: true);
            Assert.True((await game.Do(() => game.Accounts.ChangePasswordWithToken(token, hash, password))).Successful);
            Assert.True(await game.Do(game.Storage.ValidateSession));
            Assert.True(await game.Do(() => saves.Save(TestGame.Blob, [1, 2, 3])));
            Assert.NotNull(await game.Do(() => game.Social.Profiles.SearchForPlayers("nobody", 1, 0)));
        }
    }

    [Fact]
    public async Task Password_guesses_and_password_reset_emails_are_limited()
    {
        using var game = new TestGame(backend.Address);
        await game.Identify();
        string email = $"{Guid.NewGuid():N}@example.com";
        await game.Do(() => game.Accounts.AttachEmail(email, Password));
        // After the ten wrong guesses, "guess 0" to "guess 9", even the right password gets the
        // code of a wrong one. So the attempts are limited, and the reply doesn't reveal that the
        // last one was correct.
        foreach (string guess in Enumerable.Range(0, 10).Select(i => $"guess {i}").Append(Password))
        {
            Assert.Equal(UserAccountErrorCodes.AccountNotFound, (await game.Do(() => game.Accounts.LoginToUserAccount(email, guess))).ErrorCode);
        }

        // Six minutes later the limit must have ended, and the right password works again.
        backend.Time.Ahead += TimeSpan.FromMinutes(6);
        Assert.True((await game.Do(() => game.Accounts.LoginToUserAccount(email, Password))).Successful);

        // Mails are sent in order, so when the last one has arrived, all others have, too.
        string last = $"{Guid.NewGuid():N}@example.com";
        using var other = new TestGame(backend.Address);
        await other.Identify();
        await other.Do(() => other.Accounts.AttachEmail(last, Password));
        foreach (string address in Enumerable.Repeat(email, 5).Append("nobody@example.com").Append(last))
        {
            await game.Do(() => game.Accounts.SendEmailRecovery(address));
        }

        await ReadLink(last);
        // Of the five mails requested for one address only three may arrive, and none for the
        // address without an account.
        Assert.Equal((3, 0), (FindMails().Count(mail => mail.Contains(email)), FindMails().Count(mail => mail.Contains("nobody"))));
    }

    [Fact]
    public async Task A_partner_login_opens_the_same_account_on_another_device()
    {
        string token = Guid.NewGuid().ToString();
        using var home = new TestGame(backend.Address);
        await home.Identify();
        using var travel = new TestGame(backend.Address);
        await travel.Identify();
        // The same token goes through four partner logins in turn. The first device connects
        // without leaving its account, and the second must then end up in that account. Its list
        // of credentials may not contain the token itself.
        foreach (var connect in new Func<UserAccountManager, Task<AccountReply>>[]
        {
            accounts => accounts.ConnectWithGoogle(token, "code"),
            accounts => accounts.ConnectWithApple(token),
            accounts => accounts.LoginWithFacebook(token, 5),
            accounts => accounts.LoginWithFacebookLimited(token, 5),
        })
        {
            var first = await home.Do(() => connect(home.Accounts));
            Assert.True(first is { Successful: true, DidSwitchAccounts: false });
            Assert.True((await travel.Do(() => connect(travel.Accounts))).Successful);
            Assert.Equal(home.Accounts.ActiveAccount!.UserAccountId, travel.Accounts.ActiveAccount!.UserAccountId);
            Assert.DoesNotContain(travel.Accounts.ActiveAccount.AccountCredentials, credential => credential.CredentialKey == token);
        }

        Assert.False((await home.Do(() => home.Accounts.ConnectWithGoogle("5", "code"))).Successful);
        Assert.True((await home.Do(() => home.Accounts.BindAdjustId("id"))).Successful);
        Assert.True((await home.Do(() => home.Accounts.BindAdvertisingId("id"))).Successful);
    }

    private async Task<IdentifyUserResult> Start()
    {
        // The game is disposed before the caller continues, so each call acts like one complete
        // launch on the same device and the next one reads what this one stored.
        using var game = new TestGame(backend.Address, _device);
        return await game.Identify();
    }

    [Fact]
    public async Task With_a_public_address_password_emails_link_to_a_page_that_opens_the_game()
    {
        // The public address must be known before the backend starts, so the system is asked for a
        // free port first. The endpoint is read while the listener is active, and stopping it
        // frees the port for the backend.
        using var port = new System.Net.Sockets.TcpListener(System.Net.IPAddress.Parse("127.0.0.2"), 0);
        port.Start();
        string address = $"http://{port.LocalEndpoint}";
        port.Stop();
        string folder = Directory.CreateTempSubdirectory("mails-").FullName;
        await using (await BackendApp.Start(folder, settings: ["--urls=" + address, "--PublicAddress=" + address]))
        {
            using var game = new TestGame(address);
            await game.Identify();
            await game.Do(() => game.Accounts.AttachEmail("ana@example.com", Password));
            await game.Do(() => game.Accounts.SendEmailRecovery("ana@example.com"));
            string mails = Path.Combine(folder, "mail");
            // Waits until the closing words of the mail are on disk, so a half-written file isn't
            // read. An empty folder also keeps the loop going, because All is true for no files.
            while (!Directory.Exists(mails) || Directory.GetFiles(mails).All(file => !File.ReadAllText(file).Contains("it is.", StringComparison.Ordinal)))
            {
                await Task.Delay(10);
            }

            string link = File.ReadAllLines(Directory.GetFiles(mails).Single()).Single(line => line.StartsWith(address + "/Password/", StringComparison.Ordinal));
            using var browser = new HttpClient();
            // The link ends in /Password/token/hash, so the last two parts are the token and the
            // hash. The page must pass both on to the game, with each & written as &amp; because
            // it is HTML.
            string[] parts = link.Split('/');
            Assert.Contains($"zomper://account?AppAction=ConfirmResetPassword&amp;token={parts[^2]}&amp;hash={parts[^1]}", await browser.GetStringAsync(link), StringComparison.Ordinal);
        }

        // The backend has stopped at the end of the block above, so it no longer uses the folder.
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Waits up to 20 seconds for the mail to this address and returns the token and hash of its
    /// link. Requiring the end of the text keeps unfinished or differently worded mails out. A
    /// second matching mail makes SingleOrDefault throw, so callers must request just one per
    /// address or remove the earlier one.
    /// </summary>
    private async Task<(string Token, string Hash)> ReadLink(string email, string end = "it is.")
    {
        string? mail;
        var patience = Stopwatch.StartNew();
        while ((mail = FindMails().SingleOrDefault(text => text.Contains(email) && text.EndsWith(end + "\r\n", StringComparison.Ordinal))) is null)
        {
            Assert.True(patience.Elapsed < TimeSpan.FromSeconds(20), "No mail came");
            await Task.Delay(10);
        }

        // The link runs from the app's scheme to the end of its line. It is read with the game's
        // own LinkActivation, so a link that the game couldn't parse fails here too.
        var arguments = LinkActivation.Parse(mail[mail.IndexOf(AppLinks.Scheme, StringComparison.Ordinal)..].Split('\r')[0]).Arguments;
        Assert.Equal("ConfirmResetPassword", arguments["AppAction"]);
        return (arguments["token"], arguments["hash"]);
    }

    /// <summary>
    /// CreateDirectory returns the folder if it exists and creates it otherwise, so a search before
    /// the first mail finds nothing instead of failing. The files are read anew on each call, which
    /// lets ReadLink poll.
    /// </summary>
    private IEnumerable<string> FindMails() => Directory.CreateDirectory(Path.Combine(backend.DataFolder, "mail")).EnumerateFiles().Select(file => File.ReadAllText(file.FullName));
}
