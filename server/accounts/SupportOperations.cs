using Kivo.Server.Rpc;

namespace Kivo.Server.Accounts;

/// <summary>Keeps what parents write to the people behind the game.</summary>
internal sealed class SupportOperations
{
    private const int LongestInquiry = 20_000;
    private const int MostInquiries = 200;

    public void AddTo(Operations operations) => operations.Serve<AcSupport.InquiryRequest, AcSupport.InquiryResponse>((call, request) =>
    {
        _ = call.Account; // Nobody but the family writes here.
        if (request.CalculateSize() > LongestInquiry)
        {
            throw new Refusal(400, "This message is too long.");
        }

        call.Data.Do($"DELETE FROM inquiries WHERE number <= (SELECT max(number) FROM inquiries) - {MostInquiries - 1}");
        call.Data.Do($"INSERT INTO inquiries (sent, inquiry) VALUES ({call.Now.ToUnixTimeSeconds()}, {request})");
        return new AcSupport.InquiryResponse { TicketId = call.Data.First($"SELECT last_insert_rowid()", row => row.GetInt32(0)) };
    }, longestText: LongestInquiry);
}
