using System.Security.Cryptography;

namespace Studio.Game.Tests;

public class CryptUtilTest
{
    private const string Salt = "7a19e3c40bd25f86a1c07e3b94";

    [Fact]
    public void A_save_of_any_earlier_build_can_be_read()
    {
        using var cipher = new CryptUtil("0123456789abcdef0123456789abcdef", Salt);
        Assert.Equal("3E6187A107702B7124943233C319F6569F0079CFB90DC0B5642450C1AA4C298C", Convert.ToHexString(cipher.Encrypt("{\"id\":\"7\"}")));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("x", 16)]
    [InlineData("12345678", 32)]
    [InlineData("Müller 🎲🎲", 32)]
    public void A_text_comes_back_from_whole_blocks(string text, int length)
    {
        using var cipher = new CryptUtil("secret", Salt);
        using var reader = new CryptUtil("secret", Salt);
        byte[] bytes = cipher.Encrypt(text);

        Assert.Equal(length, bytes.Length);
        Assert.Equal(text, reader.Decrypt(bytes));
    }

    [Fact]
    public void A_damaged_save_is_an_error()
    {
        using var cipher = new CryptUtil("secret", Salt);
        Assert.Throws<CryptographicException>(() => cipher.Decrypt(cipher.Encrypt("12345678")[..^1]));
    }
}
