using System.Collections.Concurrent;
using Google.Protobuf;
using Kivo.Hearing;
using Kivo.Server.Rpc;
using Kivo.Server.Store;

namespace Kivo.Server.Speech;

/// <summary>Judges what a child has said. The recording is heard in memory, and nothing of it is written down.</summary>
internal sealed class SpeechOperations(Func<IHearing> open)
{
    // Below 0.35 an answer counts as wrong in the records; each grade has a part of the scale.
    private const float LeastRight = 0.7f;
    private const float LeastNearly = 0.4f;
    private const float MostOther = 0.3f;
    private const double MarkOfRight = -2.2;
    private const double WorstMark = -10;

    // The longest list of a lesson has a quarter of these, and no sentence of a child is longer.
    private const int MostAnswers = 4000;
    private const int LongestAnswer = 100;

    // Reading the model takes a moment, so it waits for the first game that listens.
    private readonly Lazy<IHearing> _hearing = new(open);

    // Who sends many recordings waits for itself, and no other family's child for all of them.
    private readonly ConcurrentDictionary<string, SemaphoreSlim> _turns = [];

    public void AddTo(Operations operations) => operations.Serve<LpActivity.EvaluateSpeechRequest, LpActivity.EvaluateSpeechResponse>(
        static (call, _) => LpActivity.EvaluateSpeechResponse.Parser.ParseJson(call.Proof), Hear);

    private static float SimilarityOf(Verdict verdict) => verdict.Grade switch
    {
        Grade.Right => Math.Clamp(1 + (float)(verdict.Mark / -MarkOfRight * (1 - LeastRight)), LeastRight, 1),
        Grade.Nearly => LeastNearly,
        _ => MostOther * (float)Math.Clamp(1 - (verdict.Mark / WorstMark), 0, 1),
    };

    private async Task<string> Hear(Database database, string token, IMessage message)
    {
        var turn = _turns.GetOrAdd(database.Run(data => new Call(data, token, default).Account), static _ => new(1));
        await turn.WaitAsync();
        try
        {
            return Hear((LpActivity.EvaluateSpeechRequest)message).ToString();
        }
        finally
        {
            turn.Release();
        }
    }

    private LpActivity.EvaluateSpeechResponse Hear(LpActivity.EvaluateSpeechRequest request)
    {
        var answers = request.TargetWords.Count > 0 ? request.TargetWords.ToArray() : [request.TargetWord];
        if (answers.Length > MostAnswers || answers.Any(static answer => answer.Length > LongestAnswer))
        {
            throw Refusal.Unreadable("So much text");
        }

        var verdict = Judge(request.Audio.Span, answers) ?? throw Refusal.UnknownWords(string.Join(", ", answers));
        return new()
        {
            TargetWord = request.TargetWord,
            TargetWords = { request.TargetWords },
            IdentifiedWord = verdict.Grade == Grade.Other ? "" : verdict.Answer,
            AccuracyScore = (int)verdict.Grade,
            Similarity = SimilarityOf(verdict),
        };
    }

    private Verdict? Judge(ReadOnlySpan<byte> recording, string[] answers)
    {
        try
        {
            return _hearing.Value.Judge(Wave.Read(recording), answers);
        }
        catch (InvalidDataException e)
        {
            throw Refusal.UnreadableRecording(e.Message);
        }
        catch (Exception e) when (!_hearing.IsValueCreated)
        {
            // A system without the recogniser's library, most likely. The game plays as it does without a microphone.
            throw Refusal.CannotHear(e.Message);
        }
    }
}
